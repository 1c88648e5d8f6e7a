namespace Studio.Game;

/// <summary>One event that the social service runs for a while.</summary>
public sealed class EventInstance
{
    public string TemplateName { get; init; } = "";
}
