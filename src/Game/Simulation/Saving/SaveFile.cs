namespace Studio.Game;

/// <summary>Writes files of which there is always a whole one: the old until the new one is safely on the disk.</summary>
public static class SaveFile
{
    public static void Write(string path, ReadOnlySpan<byte> bytes)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        string next = path + ".new";
        using (var file = File.Create(next))
        {
            file.Write(bytes);
            file.Flush(flushToDisk: true);
        }

        File.Move(next, path, overwrite: true);
    }

    /// <summary>Keeps a file that can't be read beside the one that will take its place.</summary>
    public static void SetAside(string path) => File.Move(path, path + ".damaged", overwrite: true);
}
