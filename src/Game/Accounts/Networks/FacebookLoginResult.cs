namespace Studio.Game;

/// <summary>The result of signing in with the friends network.</summary>
public sealed class FacebookLoginResult : ILoginConnectResult
{
    /// <summary>True if the player has signed in to the network.</summary>
    public bool PlayerApproved { get; set; }

    public bool Successful { get; set; }

    public int ErrorCode { get; set; }

    /// <summary>True if another account is active now, so the game must restart.</summary>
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
