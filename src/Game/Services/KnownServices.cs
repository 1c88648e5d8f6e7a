using System.Text;

namespace Studio.Game;

/// <summary>
/// The services that a player has played with, and the folder of the game there. Services keep their id when they move, so the player's game
/// goes on at their new address. Anybody can repeat an id, and would be sent what opens the player's account: a new address needs more than that.
/// </summary>
/// <param name="root">Has a folder for each of them, since each knows other players.</param>
/// <param name="askId">Asks an address for the id of its services: null when nobody answers there, empty where services of old do.</param>
/// <param name="confirmMove">Asks the player whether the services of a known address are now at a new one.</param>
public sealed class KnownServices(string root, Func<string, string?> askId, Func<string, string, bool> confirmMove)
{
    private static readonly Logger _log = Logger.For<KnownServices>();

    /// <summary>Stands in each folder: the id of the services, and the addresses that they have had.</summary>
    private const string Note = "services.txt";

    /// <summary>Stands beside it: where the services themselves say that games find them.</summary>
    private const string PublicNote = "public-address.txt";

    /// <summary>Keeps, in the folder of a game, where its services want to be found: they may move there.</summary>
    public static void NotePublicAddress(string folder, string address)
    {
        TryWrite(() =>
        {
            string note = Path.Combine(folder, PublicNote);
            if (NoteOf(folder).Exists && GameFile.ReadText(note) != address)
            {
                GameFile.WriteWhole(note, Encoding.UTF8.GetBytes(address));
            }
        });
    }

    /// <summary>Gives the whole address of services of which the player may have typed the name only; null for what can be none.</summary>
    public string? Complete(string typed)
    {
        string address = typed.Trim().TrimEnd('/');
        if (address.Contains("://", StringComparison.Ordinal))
        {
            return IsAddress(address) ? address : null;
        }

        string safe = "https://" + address;
        string plain = "http://" + address;
        return !IsAddress(safe) ? null
            : FindPlayed(safe) is not null ? safe
            : FindPlayed(plain) is not null ? plain
            : AskId(safe) is not null ? safe
            : AskId(plain) is not null || !new Uri(safe).IsDefaultPort ? plain : safe;
    }

    /// <summary>
    /// Gives the folder of the player's game with the services at a whole address; null while nobody answers there who could tell whether they are
    /// those of another address: the player would begin anew.
    /// </summary>
    public string? FindFolder(string address)
    {
        string? folder = FindPlayed(address);
        if (folder is not null && Read(folder) is { Id.Length: > 0 } known)
        {
            Write(folder, known);
            return folder;
        }

        string? id = AskId(address);
        if (id is null && folder is null && Folders().Any(IsPlayed))
        {
            return null;
        }

        folder ??= id is { Length: > 0 } ? FindMoved(address, id) : null;
        folder ??= Path.Combine(root, FolderName(address));
        if (id is { Length: > 0 })
        {
            Write(folder, (id, [.. Read(folder).Addresses.Append(address).Distinct()]));
        }

        return folder;
    }

    private static bool IsAddress(string text) =>
        Uri.TryCreate(text, UriKind.Absolute, out var address) && address is { Scheme: "http" or "https", Host.Length: > 0, Query: "", Fragment: "", UserInfo: "" };

    private static string FolderName(string address) =>
        string.Join('_', address.Split([':', '/', .. Path.GetInvalidFileNameChars()], StringSplitOptions.RemoveEmptyEntries));

    private string? FindPlayed(string address) => Folders().FirstOrDefault(
        folder => IsPlayed(folder) && (Read(folder).Addresses.Contains(address) || Path.GetFileName(folder) == FolderName(address)));

    /// <summary>A page that some network shows in place of every other is no id.</summary>
    private string? AskId(string address) => askId(address) is { } id && IsId(id) ? id : null;

    private static bool IsId(string text) => text.All(sign => char.IsAsciiLetterOrDigit(sign) || sign == '-');

    /// <summary>
    /// Finds the services by their id or, where a game of old has noted none, by their old address: they have moved when nobody else answers there.
    /// </summary>
    private string? FindMoved(string address, string id)
    {
        var played = Folders().Where(IsPlayed).ToList();
        var same = played.FindAll(folder => Read(folder).Id == id);
        if (same.Count == 0)
        {
            same = played.FindAll(folder => Read(folder).Id.Length == 0 && OldAddress(folder) is { } old && new Uri(old).Host == new Uri(address).Host && (AskId(old) ?? id) == id);
        }

        return same.Find(folder => MayMove(folder, new Uri(address))) ?? same.Find(folder => confirmMove(AddressesOf(folder).LastOrDefault(Path.GetFileName(folder)), address));
    }

    /// <summary>Whether services may be at a new address without a question: at their old host or where they have said themselves, and no easier to overhear.</summary>
    private static bool MayMove(string folder, Uri address)
    {
        var known = AddressesOf(folder).ConvertAll(old => new Uri(old));
        bool isAsSafe = address.Scheme == "https" || known.TrueForAll(old => old.Scheme == "http");
        var named = Lines(GameFile.ReadText(Path.Combine(folder, PublicNote)) ?? "").Where(IsAddress).Select(line => new Uri(line));
        return isAsSafe && known.Concat(named).Any(old => old.Host == address.Host && old.AbsolutePath == address.AbsolutePath);
    }

    private static List<string> AddressesOf(string folder) =>
        Read(folder).Addresses is { Length: > 0 } noted ? [.. noted.Where(IsAddress)] : OldAddress(folder) is { } old ? [old] : [];

    /// <summary>What the name of a folder was made of.</summary>
    private static string? OldAddress(string folder) =>
        Path.GetFileName(folder).Split('_') is ["http" or "https", _, ..] and [var scheme, .. var rest] && $"{scheme}://{string.Join(':', rest)}" is var address && IsAddress(address)
            ? address : null;

    private static bool IsPlayed(string folder) => new KeptTwice(Path.Combine(folder, PersistentDataPathStorageDriver.FileName)).Exists;

    private IEnumerable<string> Folders() => Directory.Exists(root) ? Directory.EnumerateDirectories(root).Order(StringComparer.Ordinal) : [];

    /// <summary>A game whose services can't be told now is not taken for that of others: the start stops.</summary>
    private static (string Id, string[] Addresses) Read(string folder) => NoteOf(folder).Read(Parse) is [var id, .. var addresses] ? (id, addresses) : ("", []);

    private static string[] Parse(string note) => Lines(note) is [var id, ..] lines && IsId(id) ? lines : throw new FormatException("It doesn't begin with an id");

    private static string[] Lines(string text) => text.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    private static KeptTwice NoteOf(string folder) => new(Path.Combine(folder, Note));

    private static void Write(string folder, (string Id, string[] Addresses) services) =>
        TryWrite(() => NoteOf(folder).Write(string.Join('\n', [services.Id, .. services.Addresses])));

    /// <summary>The next start asks again for what can't be kept.</summary>
    private static void TryWrite(Action write)
    {
        try
        {
            write();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _log.Warn($"What is known of the services can't be kept: {e.Message}");
        }
    }
}
