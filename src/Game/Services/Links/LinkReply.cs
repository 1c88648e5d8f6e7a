namespace Studio.Game;

/// <summary>Tells of a link that players share.</summary>
public sealed class LinkReply : ServiceReply
{
    public StructuredLink? Link { get; set; }
}
