namespace Studio.Game;

/// <summary>
/// Rewards for daily goals and tasks that the player didn't claim in time, so they were granted automatically. They are shown in their own dialogs,
/// or on a page with ended events if there are any.
/// </summary>
internal sealed class UncollectedPay : PrizeDesk
{
    private const int GoalsId = -900_000;
    private const int TasksId = -900_001;

    public override int Count => 0;

    public override int Ended => (HasGoals ? 1 : 0) + (HasTasks ? 1 : 0);

    private static bool HasGoals => UncollectedGoalsDialog.ShouldDisplay();

    private static bool HasTasks => DailyTasks.Get().IsChestLate;

    protected override async Task PayAllEnded()
    {
        if (HasGoals)
        {
            var paid = AchievementsManager.GetUnseenPay();
            await UnseenPrizes.Pay(Show(GoalsId, "daily_goals_feature_name", "icons/bullseye", GameTime.ToUtc(GameTime.NowToday)), async () =>
            {
                await AchievementsManager.SetPaySeen(paid);
                return paid;
            });
        }

        if (HasTasks)
        {
            await UnseenPrizes.Pay(
                Show(TasksId, "daily_tasks_feature_name", "icons/calendar", DailyTasks.Get().End),
                static async () => (await ClaimAchievementGroupRewardCommand.Create(KnownETs.DailyTaskAchievementGroup).Enqueue()).Given);
        }
    }

    protected override Task<bool> HandOutNext(Func<bool> isPlayerHere) => Task.FromResult(false);

    private static PaidPrize Show(int id, string name, string icon, DateTime end) =>
        new() { EventId = id, EventName = Loc.alize(name), EventIcon = icon, Chest = "gold", EndedOn = (long)end.ToUnixTime() };
}
