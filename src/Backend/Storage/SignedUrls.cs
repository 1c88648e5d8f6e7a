using System.Globalization;

namespace Studio.Backend;

/// <summary>
/// Creates and checks addresses that give access to a single file, for either reading or writing, until they expire. The signature covers all
/// parameters.
/// </summary>
internal sealed class SignedUrls(Vault vault, TimeProvider time)
{
    public const string Path = "/Blob";
    private const string Purpose = "blob address";
    private const string SignatureKey = "&signature=";

    /// <summary>Games request their addresses once, and use them until they are closed. That can be a week.</summary>
    private static readonly TimeSpan _lifetime = TimeSpan.FromDays(10);

    /// <param name="address">The address at which the player's game reaches the services.</param>
    /// <param name="blob">The file.</param>
    /// <param name="isForWriting">True for writing, false for reading.</param>
    /// <param name="sessionId">The session of the requesting game. The address is only valid while the session exists.</param>
    public (string Url, DateTimeOffset ExpiresOn) Make(string address, BlobKey blob, bool isForWriting, long sessionId)
    {
        var expiresOn = time.GetUtcNow() + _lifetime;
        string query = string.Create(CultureInfo.InvariantCulture,
            $"?player={blob.PlayerId}&name={Uri.EscapeDataString(blob.Name)}&id={Uri.EscapeDataString(blob.Id)}&write={isForWriting}&session={sessionId}&expires={expiresOn.ToUnixTimeSeconds()}");
        return (address + Path + query + SignatureKey + vault.Sign(Purpose, query), expiresOn);
    }

    /// <summary>
    /// Returns the file to which the request's address gives access, and the session of the game that has received the address. Returns null if the
    /// address is invalid or has expired.
    /// </summary>
    public (BlobKey Blob, long SessionId)? Open(HttpRequest request, bool isForWriting)
    {
        string signed = request.QueryString.Value ?? "";
        int end = signed.LastIndexOf(SignatureKey, StringComparison.Ordinal);
        if (end < 0 || !vault.IsSigned(Purpose, signed[..end], signed[(end + SignatureKey.Length)..]))
        {
            return null;
        }

        var query = request.Query;
        return query["write"] == isForWriting.ToString()
            && long.Parse(query["expires"]!, CultureInfo.InvariantCulture) >= time.GetUtcNow().ToUnixTimeSeconds()
            ? (new BlobKey(long.Parse(query["player"]!, CultureInfo.InvariantCulture), query["name"]!, query["id"]!),
                long.TryParse(query["session"], CultureInfo.InvariantCulture, out long session) ? session : 0)
            : null;
    }
}
