/*
 * Run overwrites the group's state with a new round and opens its group reward for claiming again.
 * Create only packs the ids and the refresh time, in Unix seconds, into the command.
 */
namespace Studio.Game;

/// <summary>Gives the player new achievements of a group, such as a daily goal.</summary>
public sealed partial class ActivateAchievementGroupCommand : ISimpleCommand
{
    public static PlayerCommand Create(int achievementGroupEtid, IEnumerable<int> achievementEtids, long refreshTimestamp) => new()
    {
        ActivateAchievementGroup = new()
        {
            AchievementGroupEtid = achievementGroupEtid,
            AchievementEtids = { achievementEtids },
            RefreshTimestamp = refreshTimestamp,
        },
    };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        var state = player.GetOrAddAchievementGroupState(AchievementGroupEtid);
        state.ActiveAchievementEtid = 0;
        state.ActiveAchievementEtids.Clear();
        state.ActiveAchievementEtids.Add(AchievementEtids);
        state.RefreshTimestamp = new() { Seconds = RefreshTimestamp };
        state.GroupRewardClaimed = false;
        player.BeginAchievements(AchievementEtids);
        // Ages every known achievement first, then sets the current ones to 0, so the order
        // matters. One with counter 2 goes to 3 here and stays there if absent from this round, or
        // drops to 0 if present.
        foreach (int known in state.LastSeenCounter.Keys.ToList())
        {
            state.LastSeenCounter[known]++;
        }

        foreach (int current in AchievementEtids)
        {
            state.LastSeenCounter[current] = 0;
        }

        GroupAchievementActivatedModelEvent.Raise(player);
        return PlayerCommandResult.OK();
    }
}
