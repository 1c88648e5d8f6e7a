namespace Studio.Game;

/// <summary>What the player has won in an event of the week.</summary>
/// <param name="Event">The event.</param>
/// <param name="Rank">The place, counted from 1; 0 where each player plays alone.</param>
/// <param name="Chest">What it comes in.</param>
/// <param name="Rewards">What is in it.</param>
public sealed record EventPrize(EventInstance Event, int Rank, string Chest, IReadOnlyList<Grant> Rewards);
