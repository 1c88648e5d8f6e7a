namespace Studio.Game;

/// <summary>Shows the two daily goals and the remaining time.</summary>
public sealed class AchievementUIDailyContainer : AchievementCell
{
    public TextLabel TimeLeftText = null!;

    public List<AchievementUI> DailyUis = [];

    private static readonly int[] _groups = [KnownETs.AchievementGroupDaily, KnownETs.AchievementGroupDaily2];

    /// <summary>Returns the player's daily goals in the order of their groups. The entry is null for a group without a goal.</summary>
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
