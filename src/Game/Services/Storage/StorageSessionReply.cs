namespace Studio.Game;

/// <summary>Contains a new storage session, or whether an existing one is still valid.</summary>
public sealed class StorageSessionReply : ServiceReply
{
    public string SessionId { get; set; } = "";

    public bool IsValid { get; set; }
}
