using System.Collections;
using Studio.Engine;

namespace Studio.Game;

// The goals of the day, below the ways on.
public sealed partial class MatchEndSequence
{
    public CanvasGroup GoalsContainer = null!;

    /// <summary>The views of the goals, one for each group.</summary>
    public List<AchievementUI> GoalViews = [];

    /// <summary>Goals that the player has not claimed before this match.</summary>
    internal bool HasGoals => Match.IsClassicMatch && Array.Exists(AchievementUIDailyContainer.GetGoals(), IsOpen);

    private static bool IsOpen(EntityTemplate? goal) => goal is not null && !AchievementsManager.Of(goal).IsComplete;

    internal IEnumerator ShowGoals()
    {
        var goals = AchievementUIDailyContainer.GetGoals();
        for (int i = 0; i < GoalViews.Count; i++)
        {
            GoalViews[i].SceneObject.SetActive(IsOpen(goals[i]));
            if (IsOpen(goals[i]))
            {
                GoalViews[i].Setup(new(goals[i], ClaimGoal, static _ => Task.CompletedTask));
            }
        }

        yield return this.StartRoutine(PutRewardsAway());
        Appear(GoalsContainer);
    }

    private async Task ClaimGoal(AchievementUI view)
    {
        FtueUnlockingFeaturesManager.MarkMet(KnownETs.FeatureDailyGoals);
        PutSeasonAway();
        await view.BeginClaim(Level.Badge);
        if (!view.IsDestroyed)
        {
            view.Setup(new(view.Achievement, ClaimGoal, static _ => Task.CompletedTask));
        }
    }
}
