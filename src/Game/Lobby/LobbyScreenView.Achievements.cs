namespace Studio.Game;

// The dot on the tab of goals.
public sealed partial class LobbyScreenView
{
    private Player? _goalsPlayer;

    /// <summary>Tells how many goals, tasks and achievements can be collected, and counts the tasks' chest.</summary>
    public void ShowGoalsDot()
    {
        int waiting = ServiceLocator.Achievements is { IsEnabled: true } achievements
            ? achievements.GetNumClaimableAchievements() + (DailyTasks.Get().IsChestDue ? 1 : 0)
            : 0;
        AchievementsTabButton?.BadgeContainer.SafeSetActive(waiting > 0);
        AchievementsTabButton?.BadgeText.SafeSetText($"{waiting}");
    }

    private void FollowGoals()
    {
        LeaveGoals();
        _goalsPlayer = GameState.Player;
        AchievementScoredModelEvent.Subscribe(_goalsPlayer, OnGoalsChanged);
        AchievementTierClaimedModelEvent.Subscribe(_goalsPlayer, OnGoalsChanged);
        AchievementGroupRewardClaimedModelEvent.Subscribe(_goalsPlayer, OnGoalsChanged);
        GroupAchievementActivatedModelEvent.Subscribe(_goalsPlayer, OnGoalsChanged);
    }

    private void LeaveGoals()
    {
        if (_goalsPlayer is not null)
        {
            AchievementScoredModelEvent.Unsubscribe(_goalsPlayer, OnGoalsChanged);
            AchievementTierClaimedModelEvent.Unsubscribe(_goalsPlayer, OnGoalsChanged);
            AchievementGroupRewardClaimedModelEvent.Unsubscribe(_goalsPlayer, OnGoalsChanged);
            GroupAchievementActivatedModelEvent.Unsubscribe(_goalsPlayer, OnGoalsChanged);
            _goalsPlayer = null;
        }
    }

    private void OnGoalsChanged(ModelEvent evt) => ShowGoalsDot();
}
