namespace Studio.Game;

/// <summary>Who can join a team.</summary>
public enum TeamJoinPolicy
{
    TeamPolicyOpen,

    /// <summary>An officer must approve new members.</summary>
    TeamPolicyApproval,
    TeamPolicyClosed,
}
