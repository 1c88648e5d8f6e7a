/*
 * Indexes the player's saved stages and levels, so that they can be looked up by stage and level
 * number instead of by searching. LevelProgressionState owns the stage instances, and each of
 * those owns its levels; the two maps only point to the same objects. StartStage and StartLevel
 * therefore write to both places, and BuildLevelAndStageMaps recreates the maps from the saved
 * state. A stage has to be started before its levels, because StartLevel adds to the stage's list.
 */
using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

// Finds the player's stages and levels of the word-level game by the numbers that players see.
public sealed partial class Player
{
    /// <summary>
    /// The key is the StageId from the content, not the id of the template or the instance.
    /// </summary>
    private readonly Dictionary<int, EntityInstance> _stageMap = [];
    /// <summary>
    /// The key is the LevelId from the content. The values are the objects in the stages' lists, so
    /// a change to one shows in both.
    /// </summary>
    private readonly Dictionary<int, WordLevelPersistentState> _levelMap = [];

    public EntityInstance StartStage(EntityTemplate stage)
    {
        var instance = EntityTemplateManager.CreateEntityInstance(stage, this);
        _stageMap[stage.Components.WordStage.StageId] = instance;
        return LevelProgressionState[instance.InstanceId] = instance;
    }

    /// <summary>
    /// Adds a new entry without looking for an existing one. RestartLevel is the way to reuse a
    /// state.
    /// </summary>
    public WordLevelPersistentState StartLevel(EntityTemplate level, EntityInstance stage, DateTime currentTime)
    {
        var stageState = stage.PersistentData.WordStage;
        var state = new WordLevelPersistentState
        {
            LevelEntityTemplateId = level.EntityTemplateId,
            FirstAttemptedOn = Timestamp.FromDateTime(currentTime),
            LastAttemptedOn = Timestamp.FromDateTime(currentTime),
            LevelState = WordLevelState.InProgress,
            IsFlawless = true,
            IsSublime = true,
        };
        // New states get the same call as saved ones do in BuildLevelAndStageMaps, so both are
        // tied to their player and stage.
        state.OnDeserialized(this, stageState);
        stageState.Levels.Add(state);
        return _levelMap[level.Components.WordLevelReference.LevelId] = state;
    }

    /// <summary>
    /// Changes the existing object in place, so the list and the map need no update.
    /// FirstAttemptedOn isn't assigned and keeps the time of the first start.
    /// </summary>
    public WordLevelPersistentState RestartLevel(
        EntityTemplate level, EntityInstance stage, DateTime currentTime, WordLevelPersistentState state)
    {
        state.LevelEntityTemplateId = level.EntityTemplateId;
        state.LastAttemptedOn = Timestamp.FromDateTime(currentTime);
        state.LevelState = WordLevelState.InProgress;
        state.ClearBoard();
        state.LevelHash = "";
        state.IsFlawless = true;
        state.IsSublime = true;
        return state;
    }

    public bool IsStageCompleted(int etid) => IsStageCompleted(GetEntityTemplateById(etid));

    /// <summary>
    /// A stage that was never started counts as not completed. So does a template that isn't a
    /// stage, but that is also logged as an error.
    /// </summary>
    public bool IsStageCompleted(EntityTemplate? et) => GetStageState(et)?.PersistentData.WordStage.IsCompleted == true;

    public bool IsLevelCompleted(int etid) => IsLevelCompleted(GetEntityTemplateById(etid));

    public bool IsLevelCompleted(EntityTemplate? et)
    {
        if (et?.Components?.WordLevelReference is { } level)
        {
            // Asks for HasEverBeenCompleted rather than LevelState, which RestartLevel sets back
            // to in progress.
            return _levelMap.GetValueOrDefault(level.LevelId)?.HasEverBeenCompleted == true;
        }

        _log.Error($"{EntityTemplateManager.GetEntityTemplateName(et)} was not a level");
        return false;
    }

    public EntityInstance? GetStageState(int etid) => GetStageState(GetEntityTemplateById(etid));

    /// <summary>Returns the player's state of a stage, or null if it was never started.</summary>
    public EntityInstance? GetStageState(EntityTemplate? et)
    {
        if (et?.Components?.WordStage is { } stage)
        {
            return _stageMap.GetValueOrDefault(stage.StageId);
        }

        _log.Error($"{et?.EntityTemplateId} was not a stage");
        return null;
    }

    /// <summary>Returns the state of a level, which is independent of how the level is played.</summary>
    public WordLevelPersistentState? GetLevelState(int etid, LevelType levelType, int dailyPuzzleIndex) =>
        GetLevelState(GetEntityTemplateById(etid));

    public WordLevelPersistentState? GetLevelState(EntityTemplate? et)
    {
        if (et?.Components?.WordLevelReference is { } level)
        {
            // Null without an error if the level was never started. The error below is only for a
            // template that is missing or isn't a level.
            return _levelMap.GetValueOrDefault(level.LevelId);
        }

        _log.Error($"{et?.EntityTemplateId} was not a level");
        return null;
    }

    private void SaturateAllEntityInstances()
    {
        foreach (var instance in LevelProgressionState.Values)
        {
            instance.OnDeserialized(this);
        }
    }

    /// <summary>Skips stages and levels that no longer exist in the content. Their saved state is kept.</summary>
    private void BuildLevelAndStageMaps()
    {
        // Emptied first, so that entries whose stage or level is gone don't survive a rebuild.
        _stageMap.Clear();
        _levelMap.Clear();
        foreach (var instance in LevelProgressionState.Values)
        {
            if (instance.EntityTemplate?.Components?.WordStage is not { } stage || instance.PersistentData?.WordStage is not { } state)
            {
                continue;
            }

            _stageMap[stage.StageId] = instance;
            foreach (var level in state.Levels)
            {
                level.OnDeserialized(this, state);
                if (level.EntityTemplate?.Components?.WordLevelReference is { } reference)
                {
                    // If two saved levels have the same LevelId, the later one wins here, and both
                    // stay in the saved state.
                    _levelMap[reference.LevelId] = level;
                }
            }
        }
    }
}
