namespace Studio.Game;

/// <summary>The result of signing in with the account of a search company.</summary>
public sealed class GoogleConnectResult : PartnerConnectResult, ILoginConnectResult
{
    public Dictionary<StatsProp, object?> GetStatsProps() => new()
    {
        [StatsProp.auth_provider] = "google",
        [StatsProp.error] = ErrorCode,
        [StatsProp.cancelled] = DidCancel,
        [StatsProp.switched_accounts] = DidSwitchAccounts,
    };
}
