namespace Studio.Game;

/// <summary>The tasks of the day in the list of achievements.</summary>
public sealed class AchievementUIDailyTaskContainer : AchievementCell
{
    public override void Setup(AchievementUICellData data) => GetComponent<DailyTasksCard>()!.Render();
}
