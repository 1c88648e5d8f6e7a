namespace Studio.Game;

/// <summary>The player's last league booster.</summary>
public sealed partial class LeagueBoosterState
{
    public bool IsRunning(DateTime time) => Expiration?.ToDateTime() > time;
}
