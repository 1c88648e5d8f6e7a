namespace Studio.Desktop;

/// <summary>What the command line says: "--data FOLDER" and "--server ADDRESS".</summary>
/// <param name="DataFolder">Where this player's game keeps its files.</param>
/// <param name="Server">The services to play with; null for the game's own.</param>
internal sealed record StartOptions(string DataFolder, string? Server)
{
    public static StartOptions Parse(string[] args) => new(
        Path.GetFullPath(Value(args, "--data") ?? Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "zomper")),
        Value(args, "--server")?.TrimEnd('/'));

    private static string? Value(string[] args, string name)
    {
        int index = Array.IndexOf(args, name);
        return index >= 0 && index + 1 < args.Length ? args[index + 1] : null;
    }
}
