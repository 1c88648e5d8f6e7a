using Studio.Engine;

namespace Studio.Game;

/// <summary>What shows a line of a league's table.</summary>
public abstract class BaseLeagueItem : Component
{
    public abstract void SetData(LeagueRow row);
}
