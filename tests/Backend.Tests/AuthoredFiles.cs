namespace Studio.Backend.Tests;

/// <summary>The files that the services answer from.</summary>
internal static class AuthoredFiles
{
    /// <summary>The folder of the sources, with the handbooks.</summary>
    public static string Repository { get; } = Find(new DirectoryInfo(AppContext.BaseDirectory));

    /// <summary>Copies them into a new folder, for tests that change some.</summary>
    public static string CopyTo(string folder)
    {
        string copy = Directory.CreateDirectory(Path.Combine(folder, "authored")).FullName;
        foreach (string file in Directory.EnumerateFiles(Path.Combine(AppContext.BaseDirectory, "ServiceData")))
        {
            File.Copy(file, Path.Combine(copy, Path.GetFileName(file)));
        }

        return copy;
    }

    private static string Find(DirectoryInfo folder) => File.Exists(Path.Combine(folder.FullName, "Game.slnx")) ? folder.FullName : Find(folder.Parent!);
}
