/*
 * Run empties the group and stores when it refreshes. LastSeenCounter is left alone, so the next
 * activation continues its counts. GroupRewardClaimed also stays, but an empty group is never due
 * for a reward.
 */
namespace Studio.Game;

/// <summary>Removes a group's achievements until its next round.</summary>
public sealed partial class ClearAchievementGroupCommand : ISimpleCommand
{
    public static PlayerCommand Create(int achievementGroupEtid, long refreshTimestamp) => new()
    {
        ClearAchievementGroup = new() { AchievementGroupEtid = achievementGroupEtid, RefreshTimestamp = refreshTimestamp },
    };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        var state = player.GetOrAddAchievementGroupState(AchievementGroupEtid);
        state.ActiveAchievementEtid = 0;
        state.ActiveAchievementEtids.Clear();
        state.RefreshTimestamp = new() { Seconds = RefreshTimestamp };
        GroupAchievementClearedModelEvent.Raise(player);
        return PlayerCommandResult.OK();
    }
}
