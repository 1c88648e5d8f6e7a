/*
 * Claims a one-time reward as a player command. Create wraps the template's id, and Run looks up
 * the template, checks the claim, marks it and returns the processed grants.
 */
namespace Studio.Game;

/// <summary>Grants a one-time reward. Grants nothing if its requirements aren't met, or if it was already claimed.</summary>
public sealed partial class ClaimSingleTimeRewardCommand : ISimpleCommand, ICommandFinal
{
    public static PlayerCommand Create(int entityTemplateId) => new() { ClaimSingleTimeReward = new() { EntityTemplateId = entityTemplateId } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (player.GetEntityTemplateById(EntityTemplateId) is not { } template)
        {
            return PlayerCommandResult.Error($"Unknown entity template - {EntityTemplateId}");
        }

        if (template.Components?.SingleTimeGrant is not { } reward)
        {
            return PlayerCommandResult.Error($"Entity template didn't have a single time grant attached to it {EntityTemplateId}");
        }

        // A repeated or locked claim succeeds with no grants, whereas an unknown template or one
        // without a reward is an error.
        if (player.HasClaimedSingleTimeReward(EntityTemplateId) || !ServiceLocator.Requirements.CheckVisibleAndUnlocked(reward.ClaimRequirements, player, now))
        {
            return PlayerCommandResult.OK([]);
        }

        // Without this mark, the check above would let the next command grant the reward again.
        player.MarkSingleRewardClaimed(EntityTemplateId);
        return PlayerCommandResult.OK(ServiceLocator.Grants.ProcessGrants(reward.Grants, player, now, new GrantContext(GrantContextType.SingleTimeReward)));
    }
}
