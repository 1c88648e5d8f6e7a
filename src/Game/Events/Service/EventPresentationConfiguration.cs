namespace Studio.Game;

/// <summary>The texts and the icon of an event. The keys refer to the localization sheet for events.</summary>
public sealed class EventPresentationConfiguration(Dictionary<string, object?> raw)
{
    public string FullNameKey { get; } = raw.SafeGetString("FullNameKey");

    public string ShortNameKey { get; } = raw.SafeGetString("ShortNameKey");

    public string ShortRulesKey { get; } = raw.SafeGetString("RulesShortKey");

    /// <summary>The name of the icon.</summary>
    public string HudIconPrefab { get; } = raw.SafeGetString("HudIconPrefab");
}
