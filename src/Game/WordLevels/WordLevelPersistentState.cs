namespace Studio.Game;

/// <summary>How far the player is in one level of the word-level game.</summary>
public sealed partial class WordLevelPersistentState
{
    /// <summary>The level's template; null before <see cref="OnDeserialized"/> and for content that is gone.</summary>
    public EntityTemplate? EntityTemplate { get; private set; }

    /// <summary>The stage that holds this level.</summary>
    public WordStagePersistentState? StageState { get; private set; }

    /// <summary>Makes the links that a saved record lacks.</summary>
    public void OnDeserialized(IEntityTemplateProvider templates, WordStagePersistentState stageState)
    {
        EntityTemplate = templates.GetEntityTemplateById(LevelEntityTemplateId);
        StageState = stageState;
    }
}
