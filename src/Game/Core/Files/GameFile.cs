namespace Studio.Game;

/// <summary>Reads, writes and moves the game's own files.</summary>
public static partial class GameFile
{
    /// <summary>Used by writes that don't specify a behaviour.</summary>
    public static WriteBehaviour DefaultWriteBehaviour
    {
        get => GameApp.Current.State.DefaultWriteBehaviour;
        set => GameApp.Current.State.DefaultWriteBehaviour = value;
    }

    public static void WriteAllText(string path, string contents, WriteBehaviour behaviour = WriteBehaviour.Unknown)
    {
        switch (behaviour == WriteBehaviour.Unknown ? DefaultWriteBehaviour : behaviour)
        {
            case WriteBehaviour.Normal:
                File.WriteAllText(path, contents);
                break;
            case WriteBehaviour.Empty:
                File.WriteAllText(path, "");
                break;
            case WriteBehaviour.OutOfDiskSpace:
                throw new IOException("Disk full. Path " + path);
        }
    }

    /// <summary>Writes a file atomically: the old version stays in place until the new one is safely on the disk.</summary>
    public static void WriteWhole(string path, ReadOnlySpan<byte> contents)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        string next = path + ".new";
        using (var file = WhenFree(() => File.Create(next), seconds: 1))
        {
            file.Write(contents);
            file.Flush(flushToDisk: true);
        }

        Move(next, path);
    }

    /// <summary>Returns the length of a file, or 0 if it doesn't exist.</summary>
    public static long FileLength(string path) => new FileInfo(path) is { Exists: true } file ? file.Length : 0;

    public static bool ExistsWithLength(string path) => FileLength(path) > 0;
}
