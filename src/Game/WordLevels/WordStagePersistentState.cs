namespace Studio.Game;

/// <summary>How far the player is in one stage of word levels.</summary>
public sealed partial class WordStagePersistentState
{
    /// <summary>Null for a level that was never begun.</summary>
    public WordLevelPersistentState? GetLevelState(int levelEtid) => Levels.FirstOrDefault(level => level.LevelEntityTemplateId == levelEtid);
}
