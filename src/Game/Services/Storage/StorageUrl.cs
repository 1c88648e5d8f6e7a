namespace Studio.Game;

/// <summary>A URL signed by the storage service. It grants one kind of access to one blob, for a limited time.</summary>
public sealed class StorageUrl
{
    private static readonly Logger _log = Logger.For<StorageUrl>();

    public SignedUrlAction Action { get; set; }

    public string BlobName { get; set; } = "";

    public string BlobId { get; set; } = "";

    public string SubjectId { get; set; } = "";

    public string FullUrl { get; set; } = "";

    public DateTime ExpiresOn { get; set; }

    public string UrlRequestId { get; set; } = "";

    /// <summary>The headers that must be sent with the request.</summary>
    public Dictionary<string, string>? MetaData { get; set; }

    /// <summary>The URL without its signature, for the log.</summary>
    public string UrlWithoutSignature => FullUrl.Split('?')[0];

    /// <summary>Returns null if the URL is invalid.</summary>
    public static StorageUrl? Parse(Dictionary<string, object?>? json, bool requireRequestId)
    {
        if (json is null || !Enum.TryParse(json.SafeGetString("Action"), out SignedUrlAction action))
        {
            return Refuse("its action is unknown");
        }

        var url = new StorageUrl
        {
            Action = action,
            UrlRequestId = json.SafeGetString("UrlRequestId"),
            FullUrl = json.SafeGetString("FullUrl"),
            BlobName = json.SafeGetString("BlobName"),
            BlobId = json.SafeGetString("BlobId"),
            SubjectId = json.SafeGetString("SubjectId"),
            ExpiresOn = json.SafeGetDateTime("ExpiresOn"),
            MetaData = json.SafeGetDict("MetaData")?.Where(entry => entry.Value is string).ToDictionary(entry => entry.Key, entry => (string)entry.Value!),
        };
        return requireRequestId && url.UrlRequestId.Length == 0 ? Refuse("it belongs to no request")
            : url.FullUrl.Length == 0 ? Refuse("it is empty")
            : url.BlobName.Length == 0 ? Refuse("it has no blob name")
            : url.ExpiresOn <= DateTime.UnixEpoch ? Refuse("it has no expiry time")
            : url;

        static StorageUrl? Refuse(string reason)
        {
            _log.Error("Invalid signed URL: " + reason);
            return null;
        }
    }
}
