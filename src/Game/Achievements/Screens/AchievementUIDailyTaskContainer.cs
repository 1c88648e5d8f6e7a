namespace Studio.Game;

/// <summary>The daily tasks in the list of achievements.</summary>
public sealed class AchievementUIDailyTaskContainer : AchievementCell
{
    public override void Setup(AchievementUICellData data) => GetComponent<DailyTasksCard>()!.Render();
}
