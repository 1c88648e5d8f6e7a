namespace Studio.Game;

/// <summary>What a rank in a league's leaderboard leads to when the season ends.</summary>
public enum LeagueZone
{
    Stay,
    Promotion,
    Demotion,
}
