namespace Studio.Game;

/// <summary>Something that a campaign changes while it is running.</summary>
public abstract class BaseLiveOpsEffect
{
    private static readonly Logger _log = Logger.For<BaseLiveOpsEffect>();

    public LiveOpsEffectType EffectType { get; private set; }

    /// <summary>The players who get the effect. Null for everybody.</summary>
    public RequirementSet? Requirements { get; private set; }

    /// <summary>Returns null if the effect is unknown or invalid, and logs the reason.</summary>
    public static BaseLiveOpsEffect? Parse(LiveOpsInstance instance, Dictionary<string, object?> raw)
    {
        string name = raw.SafeGetString("EffectType");
        if (!Enum.TryParse(name, out LiveOpsEffectType type))
        {
            _log.Error(name.Length == 0 ? "Failed to parse live ops effect, no effect type was present" : "Failed to parse live ops effect, unknown effect type");
            return null;
        }

        BaseLiveOpsEffect? effect = type switch
        {
            LiveOpsEffectType.LeaguePointsModifier => new LeaguePointsModifierLiveOpsEffect(),
            LiveOpsEffectType.MOTD => new MOTDLiveOpsEffect(),
            _ => null,
        };
        if (effect is null)
        {
            return null;
        }

        effect.EffectType = type;
        effect.Requirements = raw.SafeGetDict("Requirements") is { } requirements ? RequirementSet.Parse(requirements) : null;
        if (effect.Read(raw, instance))
        {
            return effect;
        }

        _log.Error($"Failed to parse effect of {instance.TemplateName}");
        return null;
    }

    /// <summary>Called once the whole campaign has been parsed successfully.</summary>
    public virtual void OnParsedSuccessfully() { }

    protected abstract bool Read(Dictionary<string, object?> raw, LiveOpsInstance instance);
}
