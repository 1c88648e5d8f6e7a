using Studio.Game;
using Environment = System.Environment;

namespace Studio.Desktop;

/// <summary>What the command line says: "--data FOLDER", "--server ADDRESS" and a link that opens the game.</summary>
/// <param name="DataFolder">Where this player's game keeps its files.</param>
/// <param name="Server">The services to play with; null for the game's own.</param>
/// <param name="Link">Starts with the game's own scheme; empty for none.</param>
internal sealed record StartOptions(string DataFolder, string? Server, string Link)
{
    /// <summary>The system has opened a link, and knows nothing of how the player starts the game.</summary>
    public bool IsLinkAlone { get; private init; }

    /// <summary>The player has chosen where this game keeps its files: it is not the one that links should open.</summary>
    public bool HasOwnFolder { get; private init; }

    public static StartOptions Parse(string[] args)
    {
        if (args is [LinkHandler.Option, var opened, ..])
        {
            args = [opened];
        }

        string folder = Value(args, "--data") ?? Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "zomper");
        string? server = Value(args, "--server")?.TrimEnd('/');
        return new(
            Path.GetFullPath(server is null ? folder : Path.Combine(folder, "servers", FolderName(server))),
            server,
            args.FirstOrDefault(IsLink) ?? "")
        {
            IsLinkAlone = args is [var only] && IsLink(only),
            HasOwnFolder = Value(args, "--data") is not null,
        };
    }

    private static bool IsLink(string word) => word.StartsWith(AppLinks.Scheme, StringComparison.OrdinalIgnoreCase);

    /// <summary>Each server knows other players, so the game keeps them apart.</summary>
    private static string FolderName(string server) => string.Join('_', server.Split([':', '/', .. Path.GetInvalidFileNameChars()], StringSplitOptions.RemoveEmptyEntries));

    private static string? Value(string[] args, string name)
    {
        int index = Array.IndexOf(args, name);
        return index >= 0 && index + 1 < args.Length ? args[index + 1] : null;
    }
}
