namespace Studio.Game;

/// <summary>How far the player is with the tasks of the day, and with the chest for all of them.</summary>
/// <param name="Tasks">What can be claimed comes first, what is done comes last. Empty while the tasks are closed.</param>
/// <param name="IsChestDue">All are done, and the chest waits.</param>
/// <param name="IsOver">All are done, and the chest is open.</param>
/// <param name="End">When others come.</param>
public sealed record DailyTasks(IReadOnlyList<EntityTemplate> Tasks, bool IsChestDue, bool IsOver, DateTime End)
{
    private static DailyTasks None { get; } = new([], IsChestDue: false, IsOver: false, default);

    public int Done => Tasks.Count(task => AchievementsManager.Of(task).IsComplete);

    /// <summary>The chest waits, and keeps the next tasks back.</summary>
    public bool IsChestLate => IsChestDue && TimeLeft == TimeSpan.Zero;

    /// <summary>How many things wait for a tap.</summary>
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

    /// <summary>First what can be claimed, then what the player has done most of; what is done comes last.</summary>
    private static IEnumerable<EntityTemplate> Sort(IEnumerable<EntityTemplate> tasks) => tasks
        .Select(AchievementsManager.Of)
        .OrderBy(progress => progress.IsClaimable ? 0 : progress.IsComplete ? 2 : 1)
        .ThenByDescending(progress => progress.Score)
        .Select(progress => progress.Achievement);

    /// <summary>Opens the chest, if it is due, and celebrates a new level that came with it. It ends when the player has seen all.</summary>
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
