using System.Text;

namespace Studio.Game;

/// <summary>
/// The services that the player has used, each with its own game folder. Services keep their id when they move, so the player's game continues at
/// their new address. But any server can claim an id, and would then receive the credentials of the player's account, so the id alone isn't enough to
/// trust a new address.
/// </summary>
/// <param name="root">The parent of the game folders. Each of the services has its own folder, since they have separate accounts.</param>
/// <param name="askId">
/// Requests the id of the services at an address. Returns null if nobody answers there, or an empty text for old services without an id.
/// </param>
/// <param name="confirmMove">Asks the player whether the services of a known address have moved to a new one.</param>
public sealed class KnownServices(string root, Func<string, string?> askId, Func<string, string, bool> confirmMove)
{
    private static readonly Logger _log = Logger.For<KnownServices>();

    /// <summary>The file in each game folder that contains the id of the services, and all addresses that they have had.</summary>
    private const string Note = "services.txt";

    /// <summary>The file next to it that contains the address at which the services themselves say they can be found.</summary>
    private const string PublicNote = "public-address.txt";

    /// <summary>Stores the public address of the services in the game's folder. They may move there without asking the player.</summary>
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

    /// <summary>
    /// Returns the full address of the services, for which the player may have typed only the host name. Returns null if it can't be an address.
    /// </summary>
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
    /// Returns the folder of the player's game with the services at an address. Returns null if they don't answer and may be known under another
    /// address, because the player would otherwise start from scratch.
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

    /// <summary>Returns null if the answer isn't an id. Some networks answer every request with a page of their own.</summary>
    private string? AskId(string address) => askId(address) is { } id && IsId(id) ? id : null;

    private static bool IsId(string text) => text.All(sign => char.IsAsciiLetterOrDigit(sign) || sign == '-');

    /// <summary>
    /// Finds the folder of services that have moved, by their id. Older games haven't stored an id; their services are found by host, and have moved
    /// if nobody else answers at the old address.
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

    /// <summary>
    /// Returns true if services can move to the address without asking the player: it must be at an old host or at the address that the services have
    /// announced, and must not be less secure.
    /// </summary>
    private static bool MayMove(string folder, Uri address)
    {
        var known = AddressesOf(folder).ConvertAll(old => new Uri(old));
        bool isAsSafe = address.Scheme == "https" || known.TrueForAll(old => old.Scheme == "http");
        var named = Lines(GameFile.ReadText(Path.Combine(folder, PublicNote)) ?? "").Where(IsAddress).Select(line => new Uri(line));
        return isAsSafe && known.Concat(named).Any(old => old.Host == address.Host && old.AbsolutePath == address.AbsolutePath);
    }

    private static List<string> AddressesOf(string folder) =>
        Read(folder).Addresses is { Length: > 0 } noted ? [.. noted.Where(IsAddress)] : OldAddress(folder) is { } old ? [old] : [];

    /// <summary>Returns the address that a folder was named after.</summary>
    private static string? OldAddress(string folder) =>
        Path.GetFileName(folder).Split('_') is ["http" or "https", _, ..] and [var scheme, .. var rest] && $"{scheme}://{string.Join(':', rest)}" is var address && IsAddress(address)
            ? address : null;

    private static bool IsPlayed(string folder) => new KeptTwice(Path.Combine(folder, PersistentDataPathStorageDriver.FileName)).Exists;

    private IEnumerable<string> Folders() => Directory.Exists(root) ? Directory.EnumerateDirectories(root).Order(StringComparer.Ordinal) : [];

    /// <summary>
    /// Throws if the file can't be read now, which stops the start. Otherwise the game could be mistaken for that of other services.
    /// </summary>
    private static (string Id, string[] Addresses) Read(string folder) => NoteOf(folder).Read(Parse) is [var id, .. var addresses] ? (id, addresses) : ("", []);

    private static string[] Parse(string note) => Lines(note) is [var id, ..] lines && IsId(id) ? lines : throw new FormatException("It doesn't begin with an id");

    private static string[] Lines(string text) => text.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    private static KeptTwice NoteOf(string folder) => new(Path.Combine(folder, Note));

    private static void Write(string folder, (string Id, string[] Addresses) services) =>
        TryWrite(() => NoteOf(folder).Write(string.Join('\n', [services.Id, .. services.Addresses])));

    /// <summary>Only logs a failure, since the next start asks for the data again.</summary>
    private static void TryWrite(Action write)
    {
        try
        {
            write();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _log.Warn($"Can't save the data about the services: {e.Message}");
        }
    }
}
