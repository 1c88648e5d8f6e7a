namespace Studio.Game;

/// <summary>What has become of somebody who wants to come into the team.</summary>
public enum JoinRequestState
{
    Open,

    /// <summary>The service is told what the player has decided.</summary>
    Sending,
    Approved,
    Declined,
}
