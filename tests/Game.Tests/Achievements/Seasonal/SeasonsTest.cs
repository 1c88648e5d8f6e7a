/*
 * Tests the calendar of achievement seasons: starting, extending, ending, paying unclaimed chests,
 * announcing and notifying. Most tests use the shipped content without screens: Begin sets the
 * clock and then lets the manager start a season, while GoTo only moves the clock. The two screen
 * tests open their own ScreenGame and move its time through SeasonScenes. Seasons are checked
 * through Active, which is null when none is running.
 */
using Studio.Gallery;

namespace Studio.Game.Tests;

public sealed class SeasonsTest : IDisposable
{
    private readonly ShippedGame _game = new();
    private readonly SeasonalAchievementsManager _seasons;

    public SeasonsTest()
    {
        // The number of matches is set before the achievements are initialised, so they already
        // see an experienced player.
        _game.Player.PlayerStats = new() { GamesPlayed = 60 };
        var achievements = ServiceLocator.Achievements;
        achievements.Init();
        _seasons = ServiceLocator.SeasonalAchievements;
    }

    private SeasonalAchievement? Active => _seasons.GetActiveSeasonalAchievement();

    public void Dispose() => _game.Dispose();

    [Fact]
    public async Task A_season_can_be_extended_once_after_it_ends_and_returns_the_next_year()
    {
        foreach (int year in new[] { 2027, 2028, 2029 })
        {
            await Begin(new DateTime(year, 3, 21));
            var season = Active!;
            Assert.Equal((year, 0, false), (season.Year, season.Progress.Score, season.IsExtended));
            // An extension during a running season must change nothing.
            await Extend(season);
            Assert.False(season.IsExtended, "The season is still on");

            // Some progress is needed, because a season without any can't be extended.
            await ScoreAchievementCommand.Create(season.EntityTemplate.EntityTemplateId, 40).Enqueue();
            GoTo(season.EndTimeUtc.AddDays(1));
            Assert.Null(Active);
            int gems = _game.Gems;
            // Both commands are sent before either is awaited, like a double tap. Together they
            // may cost 20 gems once and add two days once, counted from now and not from the old
            // end.
            await Task.WhenAll(Extend(season), Extend(season));
            Assert.Equal((gems - 20, GameTime.Now.AddDays(2)), (_game.Gems, Active?.EndTimeUtc));

            // The end time itself no longer belongs to the season, so Active is already null at
            // that moment, and a second extension is refused without a charge.
            GoTo(season.EndTimeUtc);
            await Extend(season);
            Assert.Equal((gems - 20, null), (_game.Gems, Active));
            // Gives back the 20 gems, so the price can be paid again in the next year of the loop.
            _game.Give([new Grant { GrantType = GrantType.ResourceGrant, GrantSubjectId = KnownETs.Gems, GrantAmount = 20 }]);
        }
    }

    [Theory]
    [InlineData(0, 1, 100, false)] // no progress
    [InlineData(300, 1, 100, false)] // everything has been reached
    [InlineData(40, 4, 100, false)] // too late
    [InlineData(40, 1, 19, false)]
    [InlineData(40, 1, 20, true)]
    public async Task A_season_extension_is_sold_only_to_players_who_can_use_and_afford_it(int score, int daysLater, int gems, bool isSold)
    {
        await Begin(new DateTime(2027, 3, 21));
        var season = Active!;
        await ScoreAchievementCommand.Create(season.EntityTemplate.EntityTemplateId, score).Enqueue();
        GoTo(season.EndTimeUtc.AddDays(daysLater));
        // Grants the difference to the current balance, so the player ends up with exactly the
        // wanted number of gems.
        _game.Give([new Grant { GrantType = GrantType.ResourceGrant, GrantSubjectId = KnownETs.Gems, GrantAmount = gems - _game.Gems }]);

        await Extend(season);

        Assert.Equal((isSold, isSold ? gems - 20 : gems), (season.IsExtended, _game.Gems));
    }

    [Fact]
    public async Task Setting_the_clock_back_keeps_season_progress_and_unclaimed_chests_are_paid_before_the_next_season()
    {
        await Begin(new DateTime(2027, 12, 21));
        var season = Active!;
        await ScoreAchievementCommand.Create(season.EntityTemplate.EntityTemplateId, 30).Enqueue();
        // Midnight is 16 hours before the winter season starts on this day, so no season is active
        // although progress is stored.
        await Begin(new DateTime(2027, 12, 20));
        Assert.Null(Active);
        await Begin(new DateTime(2028, 1, 2));
        // The season keeps the year in which it started, even in January.
        Assert.Equal((2027, 30), (Active?.Year, Active?.Progress.Score));

        // Two of the three chests were reached but not opened.
        int xp = _game.Have(KnownETs.Xp);
        await Begin(new DateTime(2028, 3, 21));
        Assert.Equal((xp + 300, 0), (_game.Have(KnownETs.Xp), Active?.Progress.Score));

        // Neither an old season nor an invalid id can be activated.
        foreach (int etid in new[] { season.EntityTemplate.EntityTemplateId, KnownETs.Gems, -1 })
        {
            // The command reports success for ids it ignores, so the check that matters is the one
            // on the active season below.
            Assert.True((await ActivateSeasonalAchievementCommand.Create(etid, -1, 2028).Enqueue()).Successful);
        }

        Assert.NotEqual(season.EntityTemplate, Active?.EntityTemplate);

        // The clock was wrong, and is set back.
        await Begin(new DateTime(2028, 1, 2));
        // The tier index is now 2 because both chests were paid when spring began. The score is
        // kept, and the chests don't become claimable again.
        Assert.Equal((2027, 30, 2), (Active?.Year, Active?.Progress.Score, Active?.Progress.TierIndex));
    }

    [Fact]
    public void A_season_that_ends_while_it_is_shown_disappears_from_the_screen()
    {
        using var game = new ScreenGame();
        game.Open(SeasonScenes.Start);
        game.TurnCardsTo(SeasonalAchievementsFeature.Card);
        game.Run(1);
        Assert.IsType<SeasonalAchievementDialog>(game.Top);
        // The dialog has one such element itself, so a second one shows that the card is there
        // too.
        Assert.True(game.FindAll<SeasonalAchievementUI>().Count > 1, "The card is missing");

        game.Do(() => SeasonScenes.GoTo(GameTime.Now.AddDays(4)));
        game.Run(1);

        Assert.Null(game.Top);
        Assert.Empty(game.FindAll<SeasonalAchievementUI>());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_season_is_announced_once_and_some_players_are_reminded_after_four_hours()
    {
        using var game = new ScreenGame();
        game.Open(SeasonScenes.Start);
        var season = game.Do(() => ServiceLocator.SeasonalAchievements.GetActiveSeasonalAchievement()!);
        Assert.False(game.Do(() => SeasonalAchievementDialog.ShouldDisplay(season)));

        game.Do(() => SeasonScenes.Experiment("4"));
        // The experiment value is the delay in hours, and none of the four has passed yet.
        Assert.False(game.Do(() => SeasonalAchievementDialog.ShouldDisplay(season)));
        game.Do(() => SeasonScenes.GoTo(GameTime.Now.AddHours(4)));
        Assert.True(game.Do(() => SeasonalAchievementDialog.ShouldDisplay(season)));
    }

    /// <param name="month">In 2027. Spring starts on March 20 each year.</param>
    [Theory]
    [InlineData(1, 10)] // spring is too far ahead
    [InlineData(2, 1, 47, 59, 61)]
    [InlineData(3, 25, 9, 7)]
    public async Task Absent_players_are_notified_when_seasons_start_and_end(int month, int day, params int[] days)
    {
        await Begin(new DateTime(2027, month, day, 16, 0, 0));
        await (ServiceLocator.LocalizationManager = new EditorLocalizationManager()).Init();
        _seasons.ScheduleLocalNotifications();
        // From 1 February, day 47 is the start on 20 March, day 61 the end on 3 April, and day 59
        // two days before the end. From 25 March only the last two remain, on days 9 and 7. Both
        // sides are sorted, so the order of scheduling doesn't matter.
        Assert.Equal(days.Order(), ServiceLocator.LocalNotifs.PendingNotifications.Select(notice => notice.TimeOffsetSeconds / 86400).Order());
    }

    private static Task Extend(SeasonalAchievement season) => ExtendSeasonalAchievementCommand.Create(season.EntityTemplate.EntityTemplateId).Enqueue();

    /// <summary>
    /// The clock takes nanoseconds as text, so nine zeros follow the whole seconds. The time is
    /// marked as UTC without being shifted.
    /// </summary>
    private static void GoTo(DateTime time) =>
        ServiceLocator.Time.Synchronize($"{(long)DateTime.SpecifyKind(time, DateTimeKind.Utc).ToUnixTime()}000000000");

    private Task Begin(DateTime time)
    {
        GoTo(time);
        return _seasons.CheckAndStartSeasonalAchievement();
    }
}
