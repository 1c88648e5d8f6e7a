/*
 * Checks how daily goals and daily tasks are assigned, paid and replaced as days pass, using
 * commands and a clock that can be moved. Open starts the achievements for a player with a given
 * number of matches: the tests get two goals with 5 and three daily tasks with 16. Reach completes
 * a goal without claiming it, and Pass moves the clock and then runs the update that settles the
 * old day. Tests therefore call Open first, and read gems or experience before the Pass whose pay
 * they check.
 */
namespace Studio.Game.Tests;

public sealed class GoalsOfTheDayTest : IDisposable
{
    private readonly ShippedGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public async Task Completed_daily_goals_are_paid_once_and_replaced_when_the_day_ends()
    {
        var achievements = await Open(matches: 5);
        var goals = achievements.GetActiveGroupAchievements();
        Assert.Equal(2, goals.Count);
        await Reach(goals[0]);
        int gems = _game.Gems;

        await Pass(days: 1);
        // Pass has already run an update, so this second one shows that the same goal isn't paid
        // again: gems stay at 3 above the start.
        await achievements.DoUpdate();

        Assert.Equal(gems + 3, _game.Gems);
        Assert.Empty(goals.Intersect(achievements.GetActiveGroupAchievements()));
        // Yesterday's goal can't be claimed again, neither from its card nor by a late command.
        Assert.Null(await achievements.ClaimAchievementTierRewards(goals[0]));
        Assert.Empty((await ClaimAchievementTierRewardsCommand.Create(goals[0].EntityTemplateId).Enqueue()).Given);
        Assert.Equal(gems + 3, _game.Gems);
    }

    [Fact]
    public async Task Completed_daily_tasks_and_their_chest_are_paid_at_midnight_and_announced_once()
    {
        await Open(matches: 16);
        foreach (var task in DailyTasks.Get().Tasks)
        {
            await Reach(task);
        }

        int gems = _game.Gems;
        // The tasks are reached but not claimed, and the chest is only due once they are. Midnight
        // has to pay both the tasks and the chest.
        Assert.False(DailyTasks.Get().IsChestDue);
        await Pass(days: 1);

        Assert.Equal(gems + 3, _game.Gems);
        // Three tasks at 10 experience make 30 of the 60, and the chest brings the rest with its 3
        // gems. Order compares ids first, so the expected list relies on the id of gems being
        // lower than that of experience.
        Assert.Equal([(KnownETs.Gems, 3), (KnownETs.Xp, 60)], AchievementsManager.GetUnseenPay().Select(grant => (grant.GrantSubjectId, grant.GrantAmount)).Order());
        await AchievementsManager.SetPaySeen(AchievementsManager.GetUnseenPay());
        await Pass(days: 1);
        Assert.Empty(AchievementsManager.GetUnseenPay());
        Assert.Equal(gems + 3, _game.Gems);
    }

    [Fact]
    public async Task Completed_daily_tasks_are_paid_at_midnight_even_if_an_update_removed_another_task()
    {
        await Open(matches: 16);
        foreach (var task in DailyTasks.Get().Tasks.Take(2))
        {
            await Reach(task);
        }

        var state = _game.Player.AchievementGroupStates[KnownETs.DailyTaskAchievementGroup];
        // The position is looked up by id, since Tasks may be ordered differently from the stored
        // list. The task that gets overwritten is the one that wasn't reached.
        state.ActiveAchievementEtids[state.ActiveAchievementEtids.IndexOf(DailyTasks.Get().Tasks[^1].EntityTemplateId)] = 1;
        int experience = _game.Have(KnownETs.Xp);
        await Pass(days: 1);

        // Two tasks at 10 each are paid, and no chest, as the third task was never completed.
        Assert.Equal(experience + 20, _game.Have(KnownETs.Xp));
        Assert.Equal(20, AchievementsManager.GetUnseenPay().Single(grant => grant.GrantSubjectId == KnownETs.Xp).GrantAmount);
    }

    [Fact]
    public async Task An_unopened_daily_task_chest_stays_until_claimed_and_then_new_tasks_appear()
    {
        await Open(matches: 16);
        var tasks = DailyTasks.Get().Tasks;
        foreach (var task in tasks)
        {
            await Reach(task);
            // Tried before each claim, so even in the third round, with all tasks reached but only
            // two claimed, the chest must give nothing.
            Assert.Empty((await ClaimAchievementGroupRewardCommand.Create(KnownETs.DailyTaskAchievementGroup).Enqueue()).Given);
            Assert.NotNull(await ServiceLocator.Achievements.ClaimAchievementTierRewards(task));
        }

        await Pass(days: 2);
        Assert.True(DailyTasks.Get().IsChestDue);
        int gems = _game.Gems;
        // Both commands are queued before either is awaited, like a double tap. WhenAll keeps
        // their order, so the first must bring both grants and the second none.
        var taps = await Task.WhenAll(Enumerable.Range(0, 2).Select(_ => ClaimAchievementGroupRewardCommand.Create(KnownETs.DailyTaskAchievementGroup).Enqueue()));

        Assert.Equal([2, 0], taps.Select(tap => tap.Given.Count));
        Assert.Equal(gems + 3, _game.Gems);
        // No time passes here; the update alone must bring new tasks now that the chest is
        // claimed.
        await Pass(days: 0);
        Assert.Empty(tasks.Intersect(DailyTasks.Get().Tasks));
        Assert.Equal((3, 0), (DailyTasks.Get().Tasks.Count, DailyTasks.Get().Done));
    }

    [Theory]
    [InlineData(-1, true)]
    [InlineData(-400, false)]
    public async Task Setting_the_clock_back_a_day_keeps_the_daily_tasks_but_a_year_replaces_them(int days, bool areKept)
    {
        await Open(matches: 16);
        var tasks = DailyTasks.Get().Tasks;

        await Pass(days);

        Assert.Equal(areKept, tasks.SequenceEqual(DailyTasks.Get().Tasks));
        Assert.Equal(3, DailyTasks.Get().Tasks.Count);
        // Holds for both cases: however far the clock is set back, the time left must not grow
        // along with the jump.
        Assert.True(DailyTasks.Get().TimeLeft <= TimeSpan.FromDays(3));
    }

    [Fact]
    public async Task A_daily_task_that_was_removed_from_the_game_is_replaced()
    {
        await Open(matches: 16);
        var state = _game.Player.AchievementGroupStates[KnownETs.DailyTaskAchievementGroup];
        int[] before = [.. state.ActiveAchievementEtids];
        state.ActiveAchievementEtids[1] = 1;

        await Pass(days: 0);

        // Only the middle task may change. The other two must keep both their ids and their
        // positions.
        Assert.Equal((before[0], before[2], 3), (state.ActiveAchievementEtids[0], state.ActiveAchievementEtids[2], DailyTasks.Get().Tasks.Count));
    }

    [Fact]
    public async Task Daily_tasks_that_can_no_longer_be_finished_today_are_not_assigned()
    {
        ServiceLocator.Time.Synchronize($"{(long)GameTime.Now.ToUnixTime()}000000000");
        // Today's chests are opened before the achievements start, so that the very first
        // assignment already has to take them into account.
        FeatureBarTest.OpenAllChestsOfToday();
        await Open(matches: 16);
        Assert.Empty((await DrawMany()).Intersect(["e_daily_task_chest", "e_daily_task_word"]));

        await Pass(days: 1);
        Assert.Contains("e_daily_task_chest", await DrawMany());

        static async Task<HashSet<string>> DrawMany()
        {
            var seen = new HashSet<string>();
            for (int i = 0; i < 40; i++)
            {
                // Removing the group's state makes the following update assign tasks afresh. The
                // names from 40 such rounds are gathered, as one round shows only a few of the
                // possible tasks.
                await RemoveAchievementGroupStateCommand.Create(KnownETs.DailyTaskAchievementGroup).Enqueue();
                await ServiceLocator.Achievements.DoUpdate();
                seen.UnionWith(DailyTasks.Get().Tasks.Select(ET.GetName));
            }

            return seen;
        }
    }

    /// <summary>Every achievement can be reached, and the developers' list can do so.</summary>
    [Fact]
    public async Task Every_achievement_gains_progress_when_its_requirements_are_met()
    {
        var achievements = await Open(matches: 16);
        foreach (var template in achievements.GetAllActiveAchievements())
        {
            var action = template.Components.Achievement.ScoreAction;
            List<AchievementScoreValue> values = [.. action.AllRequirements.Concat(action.AnyRequirements).Select(DebugAchievementsListItem.Satisfy).OfType<AchievementScoreValue>()];
            // Achievements with a custom requirement are skipped, because the score values built
            // above can't express it.
            if (!action.AllRequirements.Any(requirement => requirement.CustomReq is not null))
            {
                var results = await achievements.TryScore(action.Type, values, 1);
                // One action may score several achievements, so the results are searched for this
                // template instead of expecting it alone.
                Assert.True(results.Exists(result => result.achievementEt == template && result.scoreInc > 0), $"{ET.GetName(template)} can't be reached");
            }
        }
    }

    /// <summary>
    /// Scores as much as the current tier asks for in one command, and leaves the reward unclaimed.
    /// </summary>
    private static Task Reach(EntityTemplate goal) => ScoreAchievementCommand.Create(goal.EntityTemplateId, AchievementsManager.Of(goal).CurrentGoalScore).Enqueue();

    /// <summary>
    /// The number of matches is set before Init and the update, since the goals that are assigned
    /// depend on it.
    /// </summary>
    private async Task<AchievementsManager> Open(int matches)
    {
        _game.Player.PlayerStats = new() { GamesPlayed = matches };
        var achievements = ServiceLocator.Achievements;
        achievements.Init();
        achievements.SetNewDay(true);
        await achievements.DoUpdate();
        return achievements;
    }

    /// <summary>
    /// Updates once after the whole jump, so two days are a single leap and not two midnights. Zero
    /// days only run the update, and a negative number sets the clock back.
    /// </summary>
    private Task Pass(int days)
    {
        _game.Wait(TimeSpan.FromDays(days));
        return ServiceLocator.Achievements.DoUpdate();
    }
}
