namespace Studio.Game;

/// <summary>Gives a reward that a player gets once. Before it is due, and afterwards, it gives nothing.</summary>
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

        if (player.HasClaimedSingleTimeReward(EntityTemplateId) || !ServiceLocator.Requirements.CheckVisibleAndUnlocked(reward.ClaimRequirements, player, now))
        {
            return PlayerCommandResult.OK([]);
        }

        player.MarkSingleRewardClaimed(EntityTemplateId);
        return PlayerCommandResult.OK(ServiceLocator.Grants.ProcessGrants(reward.Grants, player, now, new GrantContext(GrantContextType.SingleTimeReward)));
    }
}
