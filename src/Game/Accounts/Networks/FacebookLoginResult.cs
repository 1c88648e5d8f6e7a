namespace Studio.Game;

/// <summary>How a sign-in with the network ended.</summary>
public sealed class FacebookLoginResult : ILoginConnectResult
{
    /// <summary>The player has signed in there.</summary>
    public bool PlayerApproved { get; set; }

    public bool Successful { get; set; }

    public int ErrorCode { get; set; }

    /// <summary>The game belongs to another player from now on, and starts anew.</summary>
    public bool DidSwitchAccounts { get; set; }

    public FacebookConnectResult? ConnectResult { get; set; }

    public Dictionary<StatsProp, object?> GetStatsProps() => new()
    {
        [StatsProp.auth_provider] = "facebook",
        [StatsProp.error] = ErrorCode,
        [StatsProp.cancelled] = !PlayerApproved,
        [StatsProp.switched_accounts] = DidSwitchAccounts,
    };
}
