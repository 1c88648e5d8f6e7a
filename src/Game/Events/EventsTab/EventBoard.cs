namespace Studio.Game;

/// <summary>The table of an event, and what its places win.</summary>
/// <param name="FindPrize">What a place wins, counted from 0.</param>
public sealed record EventBoard(EventInstance Event, Func<int, EventRewardTier?> FindPrize);
