namespace Studio.Game;

/// <summary>Opens a storage session, or tells whether it still counts.</summary>
public sealed class StorageSessionReply : ServiceReply
{
    public string SessionId { get; set; } = "";

    public bool IsValid { get; set; }
}
