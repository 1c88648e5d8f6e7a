namespace Studio.Game.Tests;

public sealed class GoalsOfTheDayTest : IDisposable
{
    private readonly ShippedGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public async Task What_was_reached_is_paid_once_when_its_day_ends_and_other_goals_come()
    {
        var achievements = await Open(matches: 5);
        var goals = achievements.GetActiveGroupAchievements();
        Assert.Equal(2, goals.Count);
        await Reach(goals[0]);
        int gems = _game.Gems;

        await Pass(days: 1);
        await achievements.DoUpdate();

        Assert.Equal(gems + 3, _game.Gems);
        Assert.Empty(goals.Intersect(achievements.GetActiveGroupAchievements()));
        // Yesterday's goal can't be claimed again, neither from its card nor by a late command.
        Assert.Null(await achievements.ClaimAchievementTierRewards(goals[0]));
        Assert.Empty((await ClaimAchievementTierRewardsCommand.Create(goals[0].EntityTemplateId).Enqueue()).Given);
        Assert.Equal(gems + 3, _game.Gems);
    }

    [Fact]
    public async Task Midnight_pays_reached_tasks_with_their_chest_and_the_player_hears_of_it_once()
    {
        await Open(matches: 16);
        foreach (var task in DailyTasks.Get().Tasks)
        {
            await Reach(task);
        }

        int gems = _game.Gems;
        Assert.False(DailyTasks.Get().IsChestDue);
        await Pass(days: 1);

        Assert.Equal(gems + 3, _game.Gems);
        Assert.Equal([(KnownETs.Gems, 3), (KnownETs.Xp, 60)], AchievementsManager.GetUnseenPay().Select(grant => (grant.GrantSubjectId, grant.GrantAmount)).Order());
        await AchievementsManager.SetPaySeen(AchievementsManager.GetUnseenPay());
        await Pass(days: 1);
        Assert.Empty(AchievementsManager.GetUnseenPay());
        Assert.Equal(gems + 3, _game.Gems);
    }

    [Fact]
    public async Task Midnight_tells_what_it_has_paid_also_when_an_update_has_taken_a_task_away()
    {
        await Open(matches: 16);
        foreach (var task in DailyTasks.Get().Tasks.Take(2))
        {
            await Reach(task);
        }

        var state = _game.Player.AchievementGroupStates[KnownETs.DailyTaskAchievementGroup];
        state.ActiveAchievementEtids[state.ActiveAchievementEtids.IndexOf(DailyTasks.Get().Tasks[^1].EntityTemplateId)] = 1;
        int experience = _game.Have(KnownETs.Xp);
        await Pass(days: 1);

        Assert.Equal(experience + 20, _game.Have(KnownETs.Xp));
        Assert.Equal(20, AchievementsManager.GetUnseenPay().Single(grant => grant.GrantSubjectId == KnownETs.Xp).GrantAmount);
    }

    [Fact]
    public async Task A_chest_that_waits_is_still_there_on_the_next_day_and_makes_room_for_new_tasks_when_it_is_open()
    {
        await Open(matches: 16);
        var tasks = DailyTasks.Get().Tasks;
        foreach (var task in tasks)
        {
            await Reach(task);
            Assert.Empty((await ClaimAchievementGroupRewardCommand.Create(KnownETs.DailyTaskAchievementGroup).Enqueue()).Given);
            Assert.NotNull(await ServiceLocator.Achievements.ClaimAchievementTierRewards(task));
        }

        await Pass(days: 2);
        Assert.True(DailyTasks.Get().IsChestDue);
        int gems = _game.Gems;
        var taps = await Task.WhenAll(Enumerable.Range(0, 2).Select(_ => ClaimAchievementGroupRewardCommand.Create(KnownETs.DailyTaskAchievementGroup).Enqueue()));

        Assert.Equal([2, 0], taps.Select(tap => tap.Given.Count));
        Assert.Equal(gems + 3, _game.Gems);
        await Pass(days: 0);
        Assert.Empty(tasks.Intersect(DailyTasks.Get().Tasks));
        Assert.Equal((3, 0), (DailyTasks.Get().Tasks.Count, DailyTasks.Get().Done));
    }

    [Theory]
    [InlineData(-1, true)]
    [InlineData(-400, false)]
    public async Task A_clock_that_goes_back_keeps_todays_tasks_but_not_for_a_year(int days, bool areKept)
    {
        await Open(matches: 16);
        var tasks = DailyTasks.Get().Tasks;

        await Pass(days);

        Assert.Equal(areKept, tasks.SequenceEqual(DailyTasks.Get().Tasks));
        Assert.Equal(3, DailyTasks.Get().Tasks.Count);
        Assert.True(DailyTasks.Get().TimeLeft <= TimeSpan.FromDays(3));
    }

    [Fact]
    public async Task A_task_that_the_game_has_no_more_makes_room_for_another()
    {
        await Open(matches: 16);
        var state = _game.Player.AchievementGroupStates[KnownETs.DailyTaskAchievementGroup];
        int[] before = [.. state.ActiveAchievementEtids];
        state.ActiveAchievementEtids[1] = 1;

        await Pass(days: 0);

        Assert.Equal((before[0], before[2], 3), (state.ActiveAchievementEtids[0], state.ActiveAchievementEtids[2], DailyTasks.Get().Tasks.Count));
    }

    [Fact]
    public async Task Who_has_played_today_gets_no_task_that_only_tomorrow_can_finish()
    {
        ServiceLocator.Time.Synchronize($"{(long)GameTime.Now.ToUnixTime()}000000000");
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
                await RemoveAchievementGroupStateCommand.Create(KnownETs.DailyTaskAchievementGroup).Enqueue();
                await ServiceLocator.Achievements.DoUpdate();
                seen.UnionWith(DailyTasks.Get().Tasks.Select(ET.GetName));
            }

            return seen;
        }
    }

    /// <summary>Every achievement can be reached, and the developers' list can do so.</summary>
    [Fact]
    public async Task Each_achievement_counts_the_deed_that_it_describes()
    {
        var achievements = await Open(matches: 16);
        foreach (var template in achievements.GetAllActiveAchievements())
        {
            var action = template.Components.Achievement.ScoreAction;
            List<AchievementScoreValue> values = [.. action.AllRequirements.Concat(action.AnyRequirements).Select(DebugAchievementsListItem.Satisfy).OfType<AchievementScoreValue>()];
            if (!action.AllRequirements.Any(requirement => requirement.CustomReq is not null))
            {
                var results = await achievements.TryScore(action.Type, values, 1);
                Assert.True(results.Exists(result => result.achievementEt == template && result.scoreInc > 0), $"{ET.GetName(template)} can't be reached");
            }
        }
    }

    private static Task Reach(EntityTemplate goal) => ScoreAchievementCommand.Create(goal.EntityTemplateId, AchievementsManager.Of(goal).CurrentGoalScore).Enqueue();

    private async Task<AchievementsManager> Open(int matches)
    {
        _game.Player.PlayerStats = new() { GamesPlayed = matches };
        var achievements = ServiceLocator.Achievements;
        achievements.Init();
        achievements.SetNewDay(true);
        await achievements.DoUpdate();
        return achievements;
    }

    private Task Pass(int days)
    {
        _game.Wait(TimeSpan.FromDays(days));
        return ServiceLocator.Achievements.DoUpdate();
    }
}
