/*
 * Clears the flawless or sublime mark on a level's saved state, depending on which of the two
 * factory methods built the command.
 */
namespace Studio.Game;

/// <summary>Notes a mistake: removes the marks that only a flawless attempt at a word level keeps.</summary>
public sealed partial class MarkErrorCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<MarkErrorCommand>();

    public static PlayerCommand MarkFlawlessError(int levelId, LevelType type, int dailyLevelId) =>
        new() { MarkErrorCommand = new() { MarkFlawless = true, LevelId = levelId, LevelType = type, DailyLevelId = dailyLevelId } };

    public static PlayerCommand MarkSublimeError(int levelId, LevelType type, int dailyLevelId) =>
        new() { MarkErrorCommand = new() { MarkSublime = true, LevelId = levelId, LevelType = type, DailyLevelId = dailyLevelId } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing mark error");
        // A level without saved state has no marks to lose, so the command still succeeds.
        if (player.GetLevelState(LevelId, LevelType, DailyLevelId) is { } state)
        {
            // A mark can only be turned off here: a set flag makes it false, and an unset flag
            // leaves it unchanged.
            state.IsFlawless &= !MarkFlawless;
            state.IsSublime &= !MarkSublime;
        }

        return PlayerCommandResult.OK();
    }
}
