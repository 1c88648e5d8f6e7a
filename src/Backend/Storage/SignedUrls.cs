using System.Globalization;

namespace Studio.Backend;

/// <summary>Addresses that open one blob, for reading or for writing, until they expire. The signature covers all that they say.</summary>
internal sealed class SignedUrls(Vault vault, TimeProvider time)
{
    public const string Path = "/Blob";
    private const string Purpose = "blob address";
    private const string SignatureKey = "&signature=";

    /// <summary>A game asks for its addresses once and uses them as long as it runs, which can be a week.</summary>
    private static readonly TimeSpan _lifetime = TimeSpan.FromDays(10);

    /// <param name="address">Where the player's game finds the services.</param>
    /// <param name="blob">What it opens.</param>
    /// <param name="isForWriting">Otherwise for reading.</param>
    /// <param name="sessionId">The session of the game that asks. The address is over with it.</param>
    public (string Url, DateTimeOffset ExpiresOn) Make(string address, BlobKey blob, bool isForWriting, long sessionId)
    {
        var expiresOn = time.GetUtcNow() + _lifetime;
        string query = string.Create(CultureInfo.InvariantCulture,
            $"?player={blob.PlayerId}&name={Uri.EscapeDataString(blob.Name)}&id={Uri.EscapeDataString(blob.Id)}&write={isForWriting}&session={sessionId}&expires={expiresOn.ToUnixTimeSeconds()}");
        return (address + Path + query + SignatureKey + vault.Sign(Purpose, query), expiresOn);
    }

    /// <summary>Gives the blob that an address opens for this use now, and the session of the game that got the address, or null.</summary>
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
