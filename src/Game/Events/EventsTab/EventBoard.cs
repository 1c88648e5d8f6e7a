namespace Studio.Game;

/// <summary>An event's leaderboard with its prizes.</summary>
/// <param name="FindPrize">Returns the prize for a place, from 0.</param>
public sealed record EventBoard(EventInstance Event, Func<int, EventRewardTier?> FindPrize);
