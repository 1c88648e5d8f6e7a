namespace Studio.Game;

/// <summary>How a sign-in with a search company's account ended.</summary>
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
