namespace Studio.Game;

/// <summary>The reason for a grant, with additional properties for analytics. The properties aren't copied.</summary>
public sealed class GrantContext(GrantContextType grantContextType, Dictionary<StatsProp, object?>? additionalStatsProps = null)
{
    private readonly Dictionary<StatsProp, object?> _additionalStatsProps = additionalStatsProps ?? [];

    public GrantContextType GrantContextType { get; set; } = grantContextType;

    public string GetStatString() => GrantContextType.ToString();

    public Dictionary<StatsProp, object?> GetAdditionalStatsProperties() => _additionalStatsProps;
}
