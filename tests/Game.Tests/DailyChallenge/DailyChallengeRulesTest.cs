/*
 * Runs the start, complete and retry commands of the daily challenge on a player without any taps,
 * and checks streak, gems and rewards. Days are plain indexes, so a test moves through time by
 * passing another number. A day has to be started before completing it counts, which is why the
 * tests start a day before they expect a reward from Complete.
 */
namespace Studio.Game.Tests;

/// <summary>The streak of daily challenges, its rewards, and the price for keeping it.</summary>
public sealed class DailyChallengeRulesTest : IDisposable
{
    private readonly ShippedGame _game = new();

    public DailyChallengeRulesTest() => _game.Player.PlayerStats = new() { GamesPlayed = 60 };

    /// <summary>
    /// Read from the player on each access, because the tests and commands can replace the state
    /// object.
    /// </summary>
    private DailyChallengeState State => _game.Player.DailyChallengeState;

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Day 0 is 1 January 2023. That year has 365 days, so its last day is 364.
    /// </summary>
    [Theory]
    [InlineData("2023-01-01T00:00:00", 0)]
    [InlineData("2023-01-01T23:59:59", 0)]
    [InlineData("2023-12-31T23:59:00", 364)]
    [InlineData("2024-01-01T00:00:00", 365)]
    public void A_new_challenge_day_starts_at_midnight(string local, int day) =>
        Assert.Equal(day, DailyChallengeManager.GetDailyChallengeIndexForDate(DateTime.Parse(local, System.Globalization.CultureInfo.InvariantCulture)));

    /// <summary>After a streak of five days.</summary>
    [Theory]
    [InlineData(100, 100, 101, false, 5, 0)]
    [InlineData(100, 100, 102, false, 0, 0)]
    [InlineData(100, 100, 102, true, 5, 10)]
    [InlineData(100, 99, 101, false, 0, 0)]
    [InlineData(100, 0, 101, false, 5, 0)]
    [InlineData(100, 100, 100, true, 5, 0)]
    [InlineData(100, 100, 99, true, 5, 0)]
    public async Task A_missed_day_ends_the_streak_unless_the_player_pays_to_keep_it(int last, int completed, int day, bool keeps, int streak, int paid)
    {
        int gems = _game.Gems;
        // From 100 to 102, day 101 was missed. With 99 as the last completed day, day 100 was
        // started but not finished, which ends the streak as well, while 0 leaves it alone.
        _game.Player.DailyChallengeState = new() { Streak = 5, BestStreak = 7, LastDayIndex = last, LastDayCompletedIndex = completed };
        await StartDailyChallengeCommand.Create(day, keeps, 10).Enqueue();
        // Starting the same day again must neither charge ten more gems nor overwrite PrevStreak.
        await StartDailyChallengeCommand.Create(day, keeps, 10).Enqueue();
        // The last day never moves back: starting day 99 after 100 leaves 100.
        Assert.Equal((streak, Math.Max(last, day), gems - paid), (State.Streak, State.LastDayIndex, _game.Gems));
        Assert.Equal(streak == 0 ? 5 : 0, State.PrevStreak);
    }

    [Fact]
    public async Task Each_day_of_a_streak_is_rewarded_once_and_the_rewards_repeat_after_a_week()
    {
        await Complete(100);
        Assert.Null(_game.Player.DailyChallengeState);
        var given = new List<string>();
        // Eight days, one more than a week, so that the last can be compared with the first.
        for (int day = 100; day < 108; day++)
        {
            // The day isn't started yet, so this must not use up the reward collected below.
            await Complete(day);
            await StartDailyChallengeCommand.Create(day, paidKeepStreak: false, 0).Enqueue();
            given.Add(await Complete(day));
            Assert.Equal("", await Complete(day));
        }

        Assert.Equal((8, 8, 107), (State.Streak, State.BestStreak, State.LastDayCompletedIndex));
        Assert.Equal(given[0], given[7]);
        // The eighth reward repeats the first, so the seven days of a week share six different
        // rewards.
        Assert.Equal(6, given.Distinct().Count());
    }

    [Fact]
    public async Task Daily_challenges_give_gems_instead_of_XP_at_the_maximum_level()
    {
        _game.Give([Grant.OfResource(KnownETs.Xp, 100_000_000)]);
        await StartDailyChallengeCommand.Create(100, paidKeepStreak: false, 0).Enqueue();
        Assert.StartsWith($"1 {KnownETs.Gems}", await Complete(100), StringComparison.Ordinal);
    }

    [Theory]
    [InlineData(false, true, 10, 0, 0)]
    [InlineData(false, true, 9, 9, 0)]
    [InlineData(true, true, 9, 9, 1)]
    [InlineData(false, false, 10, 10, 0)]
    public async Task Another_try_costs_gems_or_a_video(bool isVideo, bool hasGame, int gems, int left, int videos)
    {
        // Grants the difference, which may be negative, so that the player has exactly the given
        // gems.
        _game.Player.GrantResource(KnownETs.Gems, gems - _game.Gems, GameTime.Now, new GrantContext(GrantContextType.Admin));
        _game.Player.DailyChallengeState = new() { GameInProgress = hasGame ? new() : null };
        var result = await RetryDailyChallengeCommand.Create(isVideo).Enqueue();
        // A retry succeeded if gems were spent or a video was counted. Nine gems are too few, and
        // without a game even ten buy nothing.
        Assert.Equal(left < gems || videos > 0, result.Successful);
        Assert.Equal((left, videos), (_game.Gems, State.GameInProgress?.NumRvRetries ?? 0));
    }

    /// <summary>
    /// Lists the rewards as "amount id", separated by commas. It is empty if nothing was given, so
    /// repeated completions are easy to recognise.
    /// </summary>
    private static async Task<string> Complete(int day) =>
        string.Join(", ", (await CompleteDailyChallengeCommand.Create(day).Enqueue()).Given.Select(grant => $"{grant.GrantAmount} {grant.GrantSubjectId}"));
}
