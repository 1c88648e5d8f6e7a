namespace Studio.Game;

/// <summary>When the player has asked for one type of help and helped others with it, in Unix seconds.</summary>
public sealed record TeamMemberRequestTypeState(List<long> RecentSends, List<long> RecentClicks);
