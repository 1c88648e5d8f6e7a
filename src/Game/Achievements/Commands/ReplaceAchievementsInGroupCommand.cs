/*
 * Run pairs added and removed ids by index, inserts the new ones first and removes the old ones
 * afterwards, then ages the LastSeenCounter of each known achievement.
 */
namespace Studio.Game;

/// <summary>Replaces some of a group's current achievements. The new ones start without progress, at the positions of the old ones.</summary>
public sealed partial class ReplaceAchievementsInGroupCommand : ISimpleCommand
{
    public static PlayerCommand Create(int achievementGroupEtid, IEnumerable<int> removeAchievementEtids, IEnumerable<int> addAchievementEtids) => new()
    {
        ReplaceAchievementsInGroup = new()
        {
            AchievementGroupEtid = achievementGroupEtid,
            RemoveAchievementEtids = { removeAchievementEtids },
            AddAchievementEtids = { addAchievementEtids },
        },
    };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        var state = player.GetOrAddAchievementGroupState(AchievementGroupEtid);
        var active = state.ActiveAchievementEtids;
        player.BeginAchievements(AddAchievementEtids);
        for (int i = 0; i < AddAchievementEtids.Count; i++)
        {
            // The old achievement is still in the list here, so its index gives the place. Without
            // a partner, or if the partner isn't active, the new one goes to the end.
            int place = i < RemoveAchievementEtids.Count ? active.IndexOf(RemoveAchievementEtids[i]) : -1;
            active.Insert(place < 0 ? active.Count : place, AddAchievementEtids[i]);
            // The loop at the end adds 1 to every counter, so -1 becomes 0 for an added
            // achievement and the 0 of a removed one becomes 1.
            state.LastSeenCounter[AddAchievementEtids[i]] = -1;
        }

        foreach (int removed in RemoveAchievementEtids)
        {
            active.Remove(removed);
            state.LastSeenCounter[removed] = 0;
        }

        foreach (int known in state.LastSeenCounter.Keys.ToList())
        {
            state.LastSeenCounter[known]++;
        }

        return PlayerCommandResult.OK();
    }
}
