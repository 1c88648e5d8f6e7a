namespace Studio.Game;

/// <summary>The seasons of the game. Seasons do not run yet.</summary>
public sealed class ZomperSeasonsManager
{
    private static readonly Logger _log = Logger.For<ZomperSeasonsManager>();

    public ZomperSeasonsManager() => _log.Info("Seasons do not run yet");

    public bool IsUnlocked => false;

    /// <summary>The player's place in the seasons; a new one is stored when there is none.</summary>
    public ZomperSeasonsState GetState(Player player) => player.ZomperSeasonsState ??= new();

    public void ConsumePendingOutcome(Player player) => GetState(player).PendingSeasonOutcome = ZomperSeasonsOutcome.None;

    public void RecordMatchResult(Player player, bool won)
    {
    }
}
