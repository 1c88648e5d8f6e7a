namespace Studio.Game;

/// <summary>The player's progress in one stage of word levels.</summary>
public sealed partial class WordStagePersistentState
{
    /// <summary>Returns null for a level that was never started.</summary>
    public WordLevelPersistentState? GetLevelState(int levelEtid) => Levels.FirstOrDefault(level => level.LevelEntityTemplateId == levelEtid);
}
