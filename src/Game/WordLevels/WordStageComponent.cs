namespace Studio.Game;

/// <summary>A series of word levels with a reward for completing all of them.</summary>
public sealed partial class WordStageComponent
{
    /// <summary>Returns the name of a stage's template, by the number that players see.</summary>
    public static string IdToEtid(int id) => $"e_word_stage_{id:0000}";

    /// <summary>
    /// Returns the stage of the level that was started last or, if that stage is complete, the next incomplete one. Null before the first level.
    /// </summary>
    public static EntityTemplate? GetCurrentStage(Player player)
    {
        var level = player.LastLevelAttempted > 0 ? player.GetEntityTemplateById(player.LastLevelAttempted) : null;
        var stage = level is null ? null : WordLevelComponent.GetStageForLevel(player, level);
        while (stage?.Components.Derived.NextWordStageId is > 0 and var next && player.IsStageCompleted(stage))
        {
            stage = player.GetEntityTemplateById(next);
        }

        return stage;
    }

    public static bool HasCollectedRewards(Player player, EntityTemplate stage) =>
        player.GetStageState(stage)?.PersistentData.WordStage.HasClaimedRewards == true;
}
