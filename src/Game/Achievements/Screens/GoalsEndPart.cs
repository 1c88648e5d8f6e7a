/*
 * Adds a row for each open daily goal to the panel after a classic match. IsDue and Show use the
 * same IsOpen filter, so the part only runs when there is a goal to show. A claim brings the level
 * display back first, because its badge is the target passed to BeginClaim, and then sets the row
 * up again with the new progress.
 */
using System.Collections;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows the unfinished and unclaimed daily goals on the end panel.</summary>
internal sealed class GoalsEndPart : MatchEndPart
{
    public override bool IsDue => End.Match.IsClassicMatch && Array.Exists(AchievementUIDailyContainer.GetGoals(), IsOpen);

    public override bool IsOnPanel => true;

    public override IEnumerator Show()
    {
        // The goals are placed only after the rewards have been put away.
        yield return End.PutRewardsAway();
        var place = End.Place<CanvasGroup>("UI/Achievements/MatchEnd");
        place.SceneObject.GetComponentsInChildren<AchievementUI>().ShowEach(AchievementUIDailyContainer.GetGoals().Where(IsOpen), Setup);
        MatchEndSequence.Appear(place);
    }

    private static bool IsOpen(EntityTemplate? goal) => goal is not null && !AchievementsManager.Of(goal).IsComplete;

    /// <summary>
    /// Actions do nothing here, so a goal on this panel can be claimed but not followed.
    /// </summary>
    private void Setup(AchievementUI view, EntityTemplate? goal) => view.Setup(new(goal, Claim, static _ => Task.CompletedTask));

    private async Task Claim(AchievementUI view)
    {
        FtueUnlockingFeaturesManager.MarkMet(KnownETs.FeatureDailyGoals);
        End.BringLevelBack();
        await view.BeginClaim(End.Level.Badge);
        if (!view.IsDestroyed)
        {
            Setup(view, view.Achievement);
        }
    }
}
