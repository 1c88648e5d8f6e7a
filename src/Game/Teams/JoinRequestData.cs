namespace Studio.Game;

/// <summary>Somebody wants to come into the player's team.</summary>
public sealed class JoinRequestData(TeamJoinRequest request)
{
    public TeamJoinRequest Request { get; } = request;

    public JoinRequestState State { get; set; }

    public PlayerProfile? Profile => ServiceLocator.Social.Profiles.GetCachedProfile(Request.PlayerId);
}
