namespace Studio.Game;

/// <summary>Some word levels that are played one after the other, and the reward for all of them.</summary>
public sealed partial class WordStageComponent
{
    /// <summary>The name of the template of a stage, by the number that players see.</summary>
    public static string IdToEtid(int id) => $"e_word_stage_{id:0000}";

    /// <summary>The stage of the level that was begun last, or the first one after it that isn't complete; null before the first level.</summary>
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
