namespace Studio.Game;

/// <summary>What a place in a league's table leads to at the season's end.</summary>
public enum LeagueZone
{
    Stay,
    Promotion,
    Demotion,
}
