namespace Studio.Game;

/// <summary>How an event is shown. The keys are those of the texts for events.</summary>
public sealed class EventPresentationConfiguration(Dictionary<string, object?> raw)
{
    public string FullNameKey { get; } = raw.SafeGetString("FullNameKey");

    public string ShortNameKey { get; } = raw.SafeGetString("ShortNameKey");

    public string ShortRulesKey { get; } = raw.SafeGetString("RulesShortKey");

    /// <summary>The name of its icon.</summary>
    public string HudIconPrefab { get; } = raw.SafeGetString("HudIconPrefab");
}
