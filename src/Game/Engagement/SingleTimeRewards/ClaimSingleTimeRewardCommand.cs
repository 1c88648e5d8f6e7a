/*
 * Checks a one-time reward and grants it, then marks it as claimed in the player's data.
 */
namespace Studio.Game;

/// <summary>Gives a reward that a player gets once.</summary>
public sealed partial class ClaimSingleTimeRewardCommand : IPlayerCommand
{
    public static PlayerCommand Create(int entityTemplateId) => new() { ClaimSingleTimeReward = new() { EntityTemplateId = entityTemplateId } };

    /// <summary>
    /// Requirements and grants use the command's own time, not the clock at the moment of
    /// execution.
    /// </summary>
    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context) =>
        Task.FromResult(Execute(player, containingCommand.CommandTime));

    private PlayerCommandResult Execute(Player player, DateTime now)
    {
        if (player.GetEntityTemplateById(EntityTemplateId) is not { } template)
        {
            return PlayerCommandResult.Error($"Unknown entity template - {EntityTemplateId}");
        }

        if (template.Components?.SingleTimeGrant is not { } reward)
        {
            return PlayerCommandResult.Error($"Entity template didn't have a single time grant attached to it {EntityTemplateId}");
        }

        // Checked before the claimed mark, so even a repeated claim is an error while the
        // requirements aren't met.
        if (!ServiceLocator.Requirements.CheckVisibleAndUnlocked(reward.ClaimRequirements, player, now))
        {
            return PlayerCommandResult.Error($"Grant could not be claimed {EntityTemplateId}");
        }

        // A repeated claim falls through to OK and gives nothing, so sending the command twice
        // does no harm. The mark set here is what stops the second grant.
        if (!player.HasClaimedSingleTimeReward(EntityTemplateId))
        {
            ServiceLocator.Grants.ProcessGrants(reward.Grants, player, now, new GrantContext(GrantContextType.SingleTimeReward));
            player.MarkSingleRewardClaimed(EntityTemplateId);
        }

        return PlayerCommandResult.OK();
    }
}
