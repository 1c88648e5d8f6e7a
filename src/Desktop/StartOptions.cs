using System.Net;
using System.Text;
using Studio.Engine;
using Studio.Game;
using Environment = System.Environment;

namespace Studio.Desktop;

/// <summary>The parsed command line: the options in <see cref="Help"/>, and a link that opens the game.</summary>
/// <param name="DataFolder">The folder for the files of the player's game.</param>
/// <param name="Server">The address of the services, or null for the game's own.</param>
/// <param name="Link">Begins with the game's own scheme. Empty if there is none.</param>
internal sealed record StartOptions(string DataFolder, string? Server, string Link)
{
    public const string Help = """
        Zomper [--data FOLDER] [--server ADDRESS] [--developer]

        --data: the folder for all files of this game
        --server: services that run elsewhere, such as https://zomper.example
        --developer: adds tools that can change everything, and stores this game separately
        """;

    /// <summary>The file that stores the address of the services used at the last start.</summary>
    private const string LastServerFile = "last-server";

    /// <summary>The file with the address of the services, next to the program. People who share the game with friends can add it.</summary>
    private const string ServerFile = "server.txt";

    private static readonly string[] _names = ["--data", "--server", "--developer"];

    private string _folder = "";

    /// <summary>
    /// True if the command line consists only of a link, as when the system opens one. It doesn't contain the options that the player usually starts
    /// the game with.
    /// </summary>
    public bool IsLinkAlone { get; private init; }

    /// <summary>True if the game has the developer tools. It then uses a separate folder, so that they never change a player's game.</summary>
    public bool IsDeveloper { get; private init; }

    /// <summary>True if this game uses a folder other than the default one. Links then don't open it.</summary>
    public bool HasOwnFolder { get; private init; }

    public static StartOptions Parse(string[] args)
    {
        // Also accept the separator of "dotnet run -- --data FOLDER".
        args = args is ["--", .. var words] ? words : args;
        if (args is [LinkHandler.Option, var opened, ..])
        {
            args = IsLink(opened) ? [opened] : [];
        }

        if (args.FirstOrDefault(word => word.StartsWith("--", StringComparison.Ordinal) && !_names.Contains(word.Split('=')[0])) is { } unknown)
        {
            throw new WrongOptionException($"Unknown option: {unknown}.");
        }

        string folder = Value(args, "--data") ?? Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "zomper");
        if (folder == "~" || folder.StartsWith("~/", StringComparison.Ordinal))
        {
            // The shell doesn't expand "~" after "=".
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
                ?? throw new WrongOptionException($"\"{server}\" is not a valid server address. Use one such as https://zomper.example or http://192.168.1.20:5000");
        }
        else
        {
            server = null;
        }

        return new(
            Path.GetFullPath(server is null ? folder : known.FindFolder(server)
                ?? throw new WrongOptionException($"The server {server} doesn't respond.\nCheck your connection, then start the game again.")),
            server,
            args.FirstOrDefault(IsLink) ?? "")
        {
            IsLinkAlone = isLinkAlone,
            IsDeveloper = isDeveloper,
            HasOwnFolder = isDeveloper || Value(args, "--data") is not null,
            _folder = folder,
        };
    }

    /// <summary>Stores the address of the current services, so that links open the game with the same ones later.</summary>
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
            Console.Error.WriteLine($"Can't save the server address, so links may open the game with other services: {e.Message}");
        }
    }

    /// <summary>
    /// Returns null if there is no file, and an empty text for the game's own services. Throws if the file can't be read now, because the player
    /// would otherwise get a different game.
    /// </summary>
    private static string? ReadAddress(string file) => GameFile.ReadText(file)?.Trim();

    private static bool IsLink(string word) => word.StartsWith(AppLinks.Scheme, StringComparison.OrdinalIgnoreCase);

    /// <summary>Requests the id of the services at an address. Called once for each new address, before the game's window opens.</summary>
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

    /// <summary>Asks the player whether known services have really moved to a new address, since any server could claim that.</summary>
    private static bool ConfirmMove(string known, string address)
    {
        string hint = address.StartsWith("http:", StringComparison.Ordinal) ? "\n\nThe connection isn't encrypted, so others in the network could read it, too." : "";
        int answer = MessageWindow.Ask(
            "Go on with your game?",
            $"The server at {address}\nsays that it is the one you know from {known}.\n\nIf that isn't true, it could take over your account.\nGo on only if the people who run your server have told you of the new address.{hint}",
            "Go on with my game",
            "Start a new game there");
        return answer >= 0 ? answer == 0 : throw new UnansweredException($"The game has to know first whether {address} is the new address of {known}.");
    }

    /// <summary>Returns the value after an option, separated by a space or "=". Returns null if the option is missing.</summary>
    private static string? Value(string[] args, string name)
    {
        int index = Array.FindIndex(args, word => word.Split('=')[0] == name);
        if (index < 0)
        {
            return null;
        }

        string value = args[index].Length > name.Length ? args[index][(name.Length + 1)..] : args.ElementAtOrDefault(index + 1) ?? "";
        return value.Length > 0 && !value.StartsWith("--", StringComparison.Ordinal) ? value : throw new WrongOptionException($"The option {name} needs a value.");
    }
}
