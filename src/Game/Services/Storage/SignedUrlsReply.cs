namespace Studio.Game;

/// <summary>Brings the addresses that were asked for, all or none.</summary>
public sealed class SignedUrlsReply : ServiceReply
{
    public const int MissingSignedUrl = 2002;

    public Dictionary<DesiredUrl, StorageUrl> StorageUrls { get; set; } = [];
}
