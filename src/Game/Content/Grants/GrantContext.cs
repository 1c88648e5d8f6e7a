namespace Studio.Game;

/// <summary>Why things are given to the player, with what analytics should know beside it. The property map is shared, not copied.</summary>
public sealed class GrantContext(GrantContextType grantContextType, Dictionary<StatsProp, object?>? additionalStatsProps = null)
{
    private readonly Dictionary<StatsProp, object?> _additionalStatsProps = additionalStatsProps ?? [];

    public GrantContextType GrantContextType { get; set; } = grantContextType;

    public string GetStatString() => GrantContextType.ToString();

    public Dictionary<StatsProp, object?> GetAdditionalStatsProperties() => _additionalStatsProps;
}
