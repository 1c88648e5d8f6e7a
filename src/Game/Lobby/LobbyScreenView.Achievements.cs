namespace Studio.Game;

// The dot on the tab of goals.
public sealed partial class LobbyScreenView
{
    private AchievementWatch? _goalsWatch;

    /// <summary>Tells how many goals, tasks and achievements can be collected, and counts the tasks' chest.</summary>
    public void ShowGoalsDot()
    {
        int waiting = ServiceLocator.Achievements is { IsEnabled: true } achievements
            ? achievements.GetNumClaimableAchievements() + (DailyTasks.Get().IsChestDue ? 1 : 0)
            : 0;
        AchievementsTabButton?.ShowBadge(waiting);
    }

    private void FollowGoals()
    {
        LeaveGoals();
        _goalsWatch = new(ShowGoalsDot);
    }

    private void LeaveGoals() => _goalsWatch?.Dispose();
}
