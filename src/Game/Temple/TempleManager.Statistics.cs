namespace Studio.Game;

// Analytics events of the temple.
public sealed partial class TempleManager
{
    public static void LogTempleViewUi(string source) => Stats.Count(StatsAction.temple_view_ui, (StatsProp.source, source));

    /// <param name="level">The door's number.</param>
    /// <param name="gemPiece">True if there was a part of a gem below the tile.</param>
    /// <param name="uncoveredGem">True if it was the gem's last hidden part.</param>
    public static void LogTempleUseAxe(int level, bool gemPiece, bool uncoveredGem) => Stats.Count(
        StatsAction.temple_use_axe, (StatsProp.level, level), (StatsProp.found_gem, !gemPiece ? "false" : uncoveredGem ? "complete" : "partial"));

    public static void LogTempleWinCheckpoint(int level) => Stats.Count(StatsAction.temple_win_checkpoint, (StatsProp.level, level));

    public static void LogTempleFtueComplete() => Stats.Count(StatsAction.temple_ftue_complete);

    public static void LogTempleMoreAxes(bool accepted, bool rv) =>
        Stats.Count(StatsAction.temple_more_axes, (StatsProp.accepted, !accepted ? "false" : rv ? "rv" : "gems"));

    public static void LogTempleEarnAxe(int amount) => Stats.Count(StatsAction.temple_earn_axe, (StatsProp.amount, amount));
}
