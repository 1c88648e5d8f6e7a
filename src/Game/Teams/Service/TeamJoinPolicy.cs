namespace Studio.Game;

/// <summary>The ways into a team.</summary>
public enum TeamJoinPolicy
{
    TeamPolicyOpen,

    /// <summary>Somebody of the team must let them in.</summary>
    TeamPolicyApproval,
    TeamPolicyClosed,
}
