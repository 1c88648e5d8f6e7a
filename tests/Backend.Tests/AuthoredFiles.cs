namespace Studio.Backend.Tests;

/// <summary>The authored files of the services.</summary>
internal static class AuthoredFiles
{
    /// <summary>The root folder of the repository, which contains the handbooks.</summary>
    public static string Repository { get; } = Find(new DirectoryInfo(AppContext.BaseDirectory));

    /// <summary>Copies the files to a new folder, for tests that change some of them.</summary>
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
