namespace Studio.Game;

/// <summary>Contains a link that players share.</summary>
public sealed class LinkReply : ServiceReply
{
    public StructuredLink? Link { get; set; }
}
