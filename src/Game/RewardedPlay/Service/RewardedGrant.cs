namespace Studio.Game;

/// <summary>Coins or US cents that the player got in rewarded play.</summary>
/// <param name="GrantSource">What for.</param>
/// <param name="GrantSourceApp">In which app.</param>
public sealed record RewardedGrant(DateTime GrantTime, int GrantAmount, string GrantSource, long GrantSourceApp)
{
    private static readonly Logger _log = Logger.For<RewardedGrant>();

    /// <summary>Gives null, and says why, for what is no whole grant.</summary>
    /// <param name="kind">What the log calls it.</param>
    public static RewardedGrant? Parse(Dictionary<string, object?>? raw, string kind)
    {
        var grant = raw is null ? null : new RewardedGrant(
            raw.SafeGetDateTime("GrantTime", GameApp.Current.Clock.UtcNow), raw.SafeGetInt("GrantAmount"), raw.SafeGetString("GrantSource"), raw.SafeGetLong("GrantSourceApp"));
        string? fault = grant switch
        {
            null => "null dictionary",
            { GrantAmount: < 1 } => "invalid grant amount",
            { GrantSource.Length: 0 } => "invalid grant source",
            _ => null,
        };
        if (fault is null)
        {
            return grant;
        }

        _log.Error($"Failed to parse {kind} - {fault}");
        return null;
    }
}
