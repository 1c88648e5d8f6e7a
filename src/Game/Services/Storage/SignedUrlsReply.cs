namespace Studio.Game;

/// <summary>Contains all requested URLs, or none.</summary>
public sealed class SignedUrlsReply : ServiceReply
{
    public const int MissingSignedUrl = 2002;

    public Dictionary<DesiredUrl, StorageUrl> StorageUrls { get; set; } = [];
}
