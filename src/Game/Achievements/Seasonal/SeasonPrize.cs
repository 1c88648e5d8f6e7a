namespace Studio.Game;

/// <summary>What the player has won in a season that was played on a leaderboard.</summary>
/// <param name="SeasonEtid">The season's template.</param>
/// <param name="Rank">The place, counted from 1.</param>
/// <param name="Tier">What it wins.</param>
public sealed record SeasonPrize(int SeasonEtid, int Rank, EventRewardTier Tier);
