namespace Studio.Game;

/// <summary>Coins or US cents that the player has earned in rewarded play.</summary>
/// <param name="GrantSource">What the player earned them for.</param>
/// <param name="GrantSourceApp">The id of the app in which the player earned them.</param>
public sealed record RewardedGrant(DateTime GrantTime, int GrantAmount, string GrantSource, long GrantSourceApp)
{
    private static readonly Logger _log = Logger.For<RewardedGrant>();

    /// <summary>Parses a grant. Logs the reason and returns null if it is invalid.</summary>
    /// <param name="kind">The name of this type of grant in logs.</param>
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
