namespace Studio.Game;

/// <summary>An address that the storage service signed for one use of one blob, for a while.</summary>
public sealed class StorageUrl
{
    public SignedUrlAction Action { get; set; }

    public string BlobName { get; set; } = "";

    public string BlobId { get; set; } = "";

    public string SubjectId { get; set; } = "";

    public string FullUrl { get; set; } = "";

    public DateTime ExpiresOn { get; set; }

    public string UrlRequestId { get; set; } = "";

    /// <summary>The headers that must come with the request.</summary>
    public Dictionary<string, string>? MetaData { get; set; }
}
