/*
 * Pays out the grant list set as a stage's completion reward, and returns what was given in the
 * result. Run first checks that the id belongs to a stage, then that a reward exists and is
 * unclaimed.
 */
namespace Studio.Game;

/// <summary>Grants the reward for a stage of word levels, once.</summary>
public sealed partial class ClaimStageRewardCommand : ISimpleCommand, ICommandFinal
{
    public static PlayerCommand Create(int entityTemplateId) => new() { ClaimStageReward = new() { StageEntityTemplateId = entityTemplateId } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (player.GetEntityTemplateById(StageEntityTemplateId) is not { } template)
        {
            return PlayerCommandResult.Error($"Couldn't find entity template by id {StageEntityTemplateId}");
        }

        if (template.Components?.WordStage is not { } stage)
        {
            return PlayerCommandResult.Error($"Entity template wasn't a stage {StageEntityTemplateId}");
        }

        // A stage without a reward, one the player has never started and one already claimed all
        // end here, as a skip and not an error.
        if (stage.CompletionRewardEtid <= 0 || player.GetStageState(StageEntityTemplateId)?.PersistentData.WordStage is not { HasClaimedRewards: false } state)
        {
            return WordLevelCommands.Skip($"Stage {StageEntityTemplateId} has no reward to claim");
        }

        // This flag is what makes a second claim end in the skip above.
        state.HasClaimedRewards = true;
        var result = PlayerCommandResult.OK();
        if (ServiceLocator.Grants.ProcessGrantList(stage.CompletionRewardEtid, player, now, new GrantContext(GrantContextType.ClaimStageReward)) is { } given)
        {
            result.ClaimStageReward = new() { Grants = { given.Given } };
        }

        return result;
    }
}
