namespace Studio.Game;

/// <summary>The states of a request to join the team.</summary>
public enum JoinRequestState
{
    Open,

    /// <summary>The officer's decision is being sent to the service.</summary>
    Sending,
    Approved,
    Declined,
}
