namespace Studio.Game;

/// <summary>The player's progress with the daily tasks, and with the chest for completing all of them.</summary>
/// <param name="Tasks">The tasks, sorted with claimable ones first and completed ones last. Empty if the feature isn't available.</param>
/// <param name="IsChestDue">True if all tasks are completed and the chest can be opened.</param>
/// <param name="IsOver">True if the chest has been opened.</param>
/// <param name="End">When the tasks are replaced.</param>
public sealed record DailyTasks(IReadOnlyList<EntityTemplate> Tasks, bool IsChestDue, bool IsOver, DateTime End)
{
    private static DailyTasks None { get; } = new([], IsChestDue: false, IsOver: false, default);

    public int Done => Tasks.Count(task => AchievementsManager.Of(task).IsComplete);

    /// <summary>True if the tasks should already have been replaced, but the player hasn't opened the chest yet.</summary>
    public bool IsChestLate => IsChestDue && TimeLeft == TimeSpan.Zero;

    /// <summary>The number of rewards that the player can claim.</summary>
    public int WaitingCount => IsChestDue ? 1 : Tasks.Count(task => AchievementsManager.Of(task).IsClaimable);

    public TimeSpan TimeLeft => End > GameTime.Now ? End - GameTime.Now : TimeSpan.Zero;

    public static DailyTasks Get()
    {
        if (ServiceLocator.Achievements is not { IsEnabled: true } achievements
            || achievements.GetAchievementGroup(KnownETs.DailyTaskAchievementGroup, checkRequirements: true) is not { State: { } state } group)
        {
            return None;
        }

        return new(
            [.. Sort(group.ActiveAchievementEts)],
            ClaimAchievementGroupRewardCommand.IsDue(GameState.Player, group.Etid),
            state.GroupRewardClaimed,
            AchievementsManager.GetNextGroupAchievementStartTime(group));
    }

    /// <summary>Sorts claimable tasks first, then by progress; completed tasks come last.</summary>
    private static IEnumerable<EntityTemplate> Sort(IEnumerable<EntityTemplate> tasks) => tasks
        .Select(AchievementsManager.Of)
        .OrderBy(progress => progress.IsClaimable ? 0 : progress.IsComplete ? 2 : 1)
        .ThenByDescending(progress => progress.Score)
        .Select(progress => progress.Achievement);

    /// <summary>
    /// Opens the chest if it is due, and shows a level-up if the player has reached a new level. Completes when the player has seen everything.
    /// </summary>
    public static async Task OpenChest()
    {
        var result = await ClaimAchievementGroupRewardCommand.Create(KnownETs.DailyTaskAchievementGroup).Enqueue();
        if (!result.Successful || result.Given.Count == 0)
        {
            return;
        }

        await ChestOverlayDialog.Display("gold", result.Given, systemDialog: false);
        await LevelUpDialog.DisplayIfDue();
    }
}
