namespace Studio.Game;

/// <summary>
/// The services that a player has played with, and the folder of the game there. Services keep their id when they move, so the player's game
/// goes on at their new address.
/// </summary>
/// <param name="root">Has a folder for each of them, since each knows other players.</param>
/// <param name="askId">Asks an address for the id of its services: null when nobody answers there, empty where services of old do.</param>
public sealed class KnownServices(string root, Func<string, string?> askId)
{
    /// <summary>Stands in each folder: the id of the services, and the addresses that they have had.</summary>
    private const string Note = "services.txt";

    /// <summary>A game that was played has an account.</summary>
    private const string Account = "__identity.bin";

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
            : askId(safe) is not null ? safe
            : askId(plain) is not null || !new Uri(safe).IsDefaultPort ? plain : safe;
    }

    /// <summary>
    /// Gives the folder of the player's game with the services at a whole address; null while nobody answers there who could tell whether they are
    /// those of another address: the player would begin anew.
    /// </summary>
    public string? FindFolder(string address)
    {
        string? folder = FindPlayed(address);
        if (folder is not null && Read(folder).Id.Length > 0)
        {
            return folder;
        }

        string? id = askId(address);
        if (id is null && folder is null && Folders().Any(IsPlayed))
        {
            return null;
        }

        folder ??= id is { Length: > 0 } ? FindMoved(address, id) : null;
        folder ??= Path.Combine(root, FolderName(address));
        if (id is { Length: > 0 })
        {
            Write(folder, id, [.. Read(folder).Addresses, address]);
        }

        return folder;
    }

    private static bool IsAddress(string text) =>
        Uri.TryCreate(text, UriKind.Absolute, out var address) && address is { Scheme: "http" or "https", Host.Length: > 0, Query: "", Fragment: "", UserInfo: "" };

    private static string FolderName(string address) =>
        string.Join('_', address.Split([':', '/', .. Path.GetInvalidFileNameChars()], StringSplitOptions.RemoveEmptyEntries));

    private string? FindPlayed(string address) => Folders().FirstOrDefault(
        folder => IsPlayed(folder) && (Read(folder).Addresses.Contains(address) || Path.GetFileName(folder) == FolderName(address)));

    /// <summary>
    /// Finds the services by their id or, where a game of old has noted none, by their old address: they have moved when nobody else answers there.
    /// </summary>
    private string? FindMoved(string address, string id)
    {
        var played = Folders().Where(IsPlayed).ToList();
        return played.Find(folder => Read(folder).Id == id)
            ?? played.Find(folder => Read(folder).Id.Length == 0 && OldAddress(folder) is { } old && new Uri(old).Host == new Uri(address).Host && (askId(old) ?? id) == id);
    }

    /// <summary>What the name of a folder was made of.</summary>
    private static string? OldAddress(string folder) =>
        Path.GetFileName(folder).Split('_') is ["http" or "https", _, ..] and [var scheme, .. var rest] && $"{scheme}://{string.Join(':', rest)}" is var address && IsAddress(address)
            ? address : null;

    private static bool IsPlayed(string folder) => File.Exists(Path.Combine(folder, Account));

    private IEnumerable<string> Folders() => Directory.Exists(root) ? Directory.EnumerateDirectories(root).Order(StringComparer.Ordinal) : [];

    private static (string Id, string[] Addresses) Read(string folder)
    {
        try
        {
            return File.ReadAllLines(Path.Combine(folder, Note)) is [var id, .. var addresses] ? (id, addresses) : ("", []);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return ("", []);
        }
    }

    private static void Write(string folder, string id, IEnumerable<string> addresses)
    {
        try
        {
            Directory.CreateDirectory(folder);
            File.WriteAllLines(Path.Combine(folder, Note), [id, .. addresses.Distinct()]);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The next start asks again.
        }
    }
}
