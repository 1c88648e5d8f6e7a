using System.Net;
using System.Text;
using Studio.Engine;
using Studio.Game;
using Environment = System.Environment;

namespace Studio.Desktop;

/// <summary>What the command line says: the options of <see cref="Help"/>, and a link that opens the game.</summary>
/// <param name="DataFolder">Where this player's game keeps its files.</param>
/// <param name="Server">The services to play with; null for the game's own.</param>
/// <param name="Link">Starts with the game's own scheme; empty for none.</param>
internal sealed record StartOptions(string DataFolder, string? Server, string Link)
{
    public const string Help = """
        Zomper [--data FOLDER] [--server ADDRESS] [--developer]

        --data: the folder in which this game keeps everything
        --server: services that run elsewhere, such as https://zomper.example
        --developer: adds tools that give and change everything, and keeps this game apart
        """;

    /// <summary>Keeps the address of the services that the player has started the game with last.</summary>
    private const string LastServerFile = "last-server";

    /// <summary>Lies beside a game that somebody has made for friends, and holds the address of the services.</summary>
    private const string ServerFile = "server.txt";

    private static readonly string[] _names = ["--data", "--server", "--developer"];

    private string _folder = "";

    /// <summary>The system has opened a link, and knows nothing of how the player starts the game.</summary>
    public bool IsLinkAlone { get; private init; }

    /// <summary>The game has the developers' tools. It keeps its files apart, so that no player's game is ever touched by them.</summary>
    public bool IsDeveloper { get; private init; }

    /// <summary>The player has chosen where this game keeps its files: it is not the one that links should open.</summary>
    public bool HasOwnFolder { get; private init; }

    public static StartOptions Parse(string[] args)
    {
        // Who is used to "dotnet run -- --data FOLDER" writes it here, too.
        args = args is ["--", .. var words] ? words : args;
        if (args is [LinkHandler.Option, var opened, ..])
        {
            args = IsLink(opened) ? [opened] : [];
        }

        if (args.FirstOrDefault(word => word.StartsWith("--", StringComparison.Ordinal) && !_names.Contains(word.Split('=')[0])) is { } unknown)
        {
            throw new WrongOptionException($"The game doesn't know the option {unknown}.");
        }

        string folder = Value(args, "--data") ?? Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "zomper");
        if (folder == "~" || folder.StartsWith("~/", StringComparison.Ordinal))
        {
            // After "=" no shell puts the home folder in its place.
            folder = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile) + folder[1..];
        }

        bool isLinkAlone = args is [var only] && IsLink(only);
        bool isDeveloper = args.Contains("--developer");
        if (isDeveloper)
        {
            folder = Path.Combine(folder, "developer");
        }

        string? server = (isLinkAlone ? ReadAddress(Path.Combine(folder, LastServerFile)) : Value(args, "--server")) ?? ReadAddress(Path.Combine(AppContext.BaseDirectory, ServerFile));
        var known = new KnownServices(Path.Combine(folder, "servers"), AskId, ConfirmMove);
        if (server is { Length: > 0 })
        {
            server = known.Complete(server)
                ?? throw new WrongOptionException($"\"{server}\" is no address of a server. One looks like this: https://zomper.example, or http://192.168.1.20:5000");
        }
        else
        {
            server = null;
        }

        return new(
            Path.GetFullPath(server is null ? folder : known.FindFolder(server)
                ?? throw new WrongOptionException($"Nobody answers at {server}.\nCheck your connection, then start the game again.")),
            server,
            args.FirstOrDefault(IsLink) ?? "")
        {
            IsLinkAlone = isLinkAlone,
            IsDeveloper = isDeveloper,
            HasOwnFolder = isDeveloper || Value(args, "--data") is not null,
            _folder = folder,
        };
    }

    /// <summary>Links that open the game later lead to the services that it plays with now.</summary>
    public void Remember()
    {
        if (HasOwnFolder || IsLinkAlone)
        {
            return;
        }

        try
        {
            GameFile.WriteWhole(Path.Combine(_folder, LastServerFile), Encoding.UTF8.GetBytes(Server ?? ""));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"Links may open the game with other services: {e.Message}");
        }
    }

    /// <summary>Null without the file; empty for the game's own services. Where it can't be read now the player would find another game.</summary>
    private static string? ReadAddress(string file) => GameFile.ReadText(file)?.Trim();

    private static bool IsLink(string word) => word.StartsWith(AppLinks.Scheme, StringComparison.OrdinalIgnoreCase);

    /// <summary>Asks once for each address that is new. The game's window waits for that.</summary>
    private static string? AskId(string address)
    {
        try
        {
            using var client = new HttpClient { Timeout = TimeSpan.FromSeconds(4), MaxResponseContentBufferSize = 1000 };
            using var answer = client.GetAsync(address + "/Id").Result;
            return answer.IsSuccessStatusCode ? answer.Content.ReadAsStringAsync().Result.Trim() : answer.StatusCode == HttpStatusCode.NotFound ? "" : null;
        }
        catch (AggregateException e) when (e.InnerException is HttpRequestException or OperationCanceledException)
        {
            return null;
        }
    }

    /// <summary>Services say that they are known ones at a new address, which anybody could.</summary>
    private static bool ConfirmMove(string known, string address)
    {
        string hint = address.StartsWith("http:", StringComparison.Ordinal) ? "\n\nOthers in the network could read along, too: the connection isn't secure." : "";
        int answer = MessageWindow.Ask(
            "Go on with your game?",
            $"The server at {address}\nsays that it is the one you know from {known}.\n\nIf that isn't true, it could take over your account.\nGo on only if the people who run your server have told you of the new address.{hint}",
            "Go on with my game",
            "Start a new game there");
        return answer >= 0 ? answer == 0 : throw new UnansweredException($"The game has to know first whether {address} is the new address of {known}.");
    }

    /// <summary>What follows an option, after a space or "="; null when it isn't there.</summary>
    private static string? Value(string[] args, string name)
    {
        int index = Array.FindIndex(args, word => word.Split('=')[0] == name);
        if (index < 0)
        {
            return null;
        }

        string value = args[index].Length > name.Length ? args[index][(name.Length + 1)..] : args.ElementAtOrDefault(index + 1) ?? "";
        return value.Length > 0 && !value.StartsWith("--", StringComparison.Ordinal) ? value : throw new WrongOptionException($"Something must follow the option {name}.");
    }
}
