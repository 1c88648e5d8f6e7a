namespace Studio.Game;

/// <summary>The two goals of the day, and how long they stay.</summary>
public sealed class AchievementUIDailyContainer : AchievementCell
{
    public TextLabel TimeLeftText = null!;

    /// <summary>The views of the goals, one for each group.</summary>
    public List<AchievementUI> DailyUis = [];

    private static readonly int[] _groups = [KnownETs.AchievementGroupDaily, KnownETs.AchievementGroupDaily2];

    /// <summary>The goals that the player has today, in the order of their groups; null for a group without one.</summary>
    public static EntityTemplate?[] GetGoals() =>
        [.. _groups.Select(group => ServiceLocator.Achievements.GetAchievementGroup(group, checkRequirements: true)?.ActiveAchievementEt)];

    public override void Setup(AchievementUICellData data)
    {
        var goals = GetGoals();
        for (int i = 0; i < DailyUis.Count; i++)
        {
            DailyUis[i].SceneObject.SetActive(goals[i] is not null);
            if (goals[i] is { } goal)
            {
                DailyUis[i].Setup(data with { Achievement = goal });
            }
        }

        if (ServiceLocator.Achievements.GetAchievementGroup(KnownETs.AchievementGroupDaily, checkRequirements: true) is { } group)
        {
            Countdown.Begin(TimeLeftText, AchievementsManager.GetNextGroupAchievementStartTime(group));
        }
    }
}
