/*
 * Checks whether a word level may start, and changes the player's state only after the last check.
 * Run looks up the level, its saved state and its stage, then asks FindLock for a reason to
 * refuse. If there is none, it reuses or creates the stage's state, and either restarts the
 * level's stored state or starts the level afresh.
 */
namespace Studio.Game;

/// <summary>
/// Starts a word level, or restarts a completed one. A level in progress continues. Players must follow the order of levels and stages; developers
/// can start anywhere.
/// </summary>
public sealed partial class BeginLevelCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<BeginLevelCommand>();

    public static PlayerCommand CreateProgression(EntityTemplate entityTemplate) => Create(entityTemplate, LevelType.ProgressionLevelType, WordLevelCommands.NoDailyLevel);

    public static PlayerCommand Create(EntityTemplate entityTemplate, LevelType type, int dailyLevelId) =>
        new() { BeginLevel = new() { EntityTemplateId = entityTemplate.EntityTemplateId, LevelType = type, DailyLevelId = dailyLevelId } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info($"Executing begin level command {EntityTemplateId}");
        if (WordLevelCommands.FindLevel(player, EntityTemplateId, out var mistake) is not { } level)
        {
            return mistake;
        }

        var state = player.GetLevelState(level);
        if (state is { Completed: false })
        {
            return WordLevelCommands.Skip($"Level {EntityTemplateId} was already started, resuming");
        }

        // Only progression levels can be replayed; a completed level of another type ends here.
        if (state is not null && LevelType != LevelType.ProgressionLevelType)
        {
            return WordLevelCommands.Skip("Level was already completed");
        }

        var stage = WordLevelComponent.GetStageForLevel(player, level);
        if (stage?.Components.WordStage is not { } levels || !levels.WordLevels.Contains(EntityTemplateId))
        {
            return PlayerCommandResult.Error($"Level {EntityTemplateId} has no stage");
        }

        if (FindLock(player, stage, levels, now) is { } reason)
        {
            return WordLevelCommands.Skip(reason);
        }

        var instance = player.GetStageState(stage) ?? player.StartStage(stage);
        // A level already recorded in the stage is replayed on that record, and LastLevelAttempted
        // stays as it was. It moves only on a first start.
        if (instance.PersistentData.WordStage.GetLevelState(EntityTemplateId) is { } completed)
        {
            completed.Completed = false;
            player.RestartLevel(level, instance, now, completed);
        }
        else
        {
            player.StartLevel(level, instance, now);
            player.LastLevelAttempted = EntityTemplateId;
        }

        return PlayerCommandResult.OK();
    }

    /// <summary>Returns why the level can't start yet, or null if it can.</summary>
    private string? FindLock(Player player, EntityTemplate stage, WordStageComponent levels, DateTime now)
    {
        // Requirements are checked only while the stage has no state, so a stage once started
        // stays open even if they stop being met.
        bool isNewStage = player.GetStageState(stage) is null;
        if (isNewStage && !ServiceLocator.Requirements.CheckUnlock(levels.Requirements, player, now))
        {
            return "Couldn't start stage since it wasn't unlocked";
        }

        if (!GameConstants.IsReleaseBuild)
        {
            return null;
        }

        if (isNewStage && levels.StageId > 1 && stage.Components.Derived.PrevStageId is > 0 and var previous && !player.IsStageCompleted(previous))
        {
            return "Couldn't start stage since previous stage was not completed";
        }

        // Finds the first uncompleted level before this one. With levels 11, 12 and 13 and only 11
        // completed, starting 13 gives 12. FirstOrDefault returns 0 if there is none, so 0 can't
        // be used as a level's id.
        int missing = levels.WordLevels.TakeWhile(level => level != EntityTemplateId).FirstOrDefault(level => !player.IsLevelCompleted(level));
        return missing == 0 ? null : $"Couldn't start level since previous level was not marked completed {missing}";
    }
}
