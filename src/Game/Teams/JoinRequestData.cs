namespace Studio.Game;

/// <summary>A player's request to join the team, with its state in the list.</summary>
public sealed class JoinRequestData(TeamJoinRequest request)
{
    public TeamJoinRequest Request { get; } = request;

    public JoinRequestState State { get; set; }

    public PlayerProfile? Profile => ServiceLocator.Social.Profiles.GetCachedProfile(Request.PlayerId);
}
