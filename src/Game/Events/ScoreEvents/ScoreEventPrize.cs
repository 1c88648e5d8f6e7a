namespace Studio.Game;

/// <summary>What the player has won in a score event that has ended.</summary>
/// <param name="Event">The event.</param>
/// <param name="Rank">The place, counted from 1.</param>
/// <param name="Reward">What it wins.</param>
public sealed record ScoreEventPrize(EventInstance Event, int Rank, BaseEventReward Reward);
