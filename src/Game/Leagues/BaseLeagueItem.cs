using Studio.Engine;

namespace Studio.Game;

/// <summary>Base class for the rows of a league's leaderboard.</summary>
public abstract class BaseLeagueItem : Component
{
    public abstract void SetData(LeagueRow row);
}
