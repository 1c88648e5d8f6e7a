namespace Studio.Game;

/// <summary>
/// Grants the reward for completing all achievements of a group, once for each set of achievements. Grants nothing if the reward isn't due.
/// </summary>
public sealed partial class ClaimAchievementGroupRewardCommand : ISimpleCommand
{
    public static PlayerCommand Create(int entityTemplateId) => new() { ClaimAchievementGroupReward = new() { EntityTemplateId = entityTemplateId } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (!IsDue(player, EntityTemplateId))
        {
            return PlayerCommandResult.OK([]);
        }

        player.AchievementGroupStates[EntityTemplateId].GroupRewardClaimed = true;
        var rewards = player.GetEntityTemplateById(EntityTemplateId)!.Components.AchievementGroup.GroupCompleteRewards;
        var given = ServiceLocator.Grants.ProcessGrants(rewards.OfUse(player, now), player, now, new GrantContext(GrantContextType.AchievementGroup));
        AchievementGroupRewardClaimedModelEvent.Raise(player, EntityTemplateId, given.AllGrants);
        return PlayerCommandResult.OK([.. given.AllGrants]);
    }

    /// <summary>
    /// Returns true if all achievements of the current set are claimed and the group's reward isn't. False for a group without achievements.
    /// </summary>
    public static bool IsDue(Player player, int groupEtid) =>
        player.AchievementGroupStates.TryGetValue(groupEtid, out var state)
        && state is { GroupRewardClaimed: false, ActiveAchievementEtids.Count: > 0 }
        && player.GetEntityTemplateById(groupEtid)?.Components.AchievementGroup is not null
        && state.ActiveAchievementEtids.All(etid =>
            player.GetEntityTemplateById(etid) is { Components.Achievement: not null } template && new AchievementProgress(player, template).IsComplete);
}
