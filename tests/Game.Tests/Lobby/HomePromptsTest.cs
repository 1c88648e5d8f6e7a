/*
 * Checks which dialog the home screen opens by itself as matches, days and earlier prompts add up.
 * The game runs on the Calendar in _time, so adding to Ahead lets days pass without waiting. After
 * a test has changed the player or the date, it comes back through a call such as ComeAgain or
 * Restart and looks at _game.Top, where null means that nothing was shown. Live and BeginWithNews
 * hold the steps that several checks build on.
 */
namespace Studio.Game.Tests;

/// <summary>What the home screen shows automatically, and when it shows nothing.</summary>
public sealed class HomePromptsTest : IDisposable
{
    private static readonly Type[] _reminders =
        [typeof(PickPrizeLandingDialog), typeof(PickPrizeReminderDialog), typeof(DailyLeaderboardDialog), typeof(PiggyBankDialog), typeof(TempleReminderDialog)];

    private readonly Calendar _time = new();
    private readonly StartedGame _game;

    /// <summary>
    /// Field initialisers run before this body, so _time exists by now. An initialiser of _game
    /// could not refer to it.
    /// </summary>
    public HomePromptsTest() => _game = new StartedGame(time: _time);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_prize_that_cannot_be_claimed_offline_does_not_block_feature_announcements()
    {
        _time.GoToRound(days: 7, daysIn: 1);
        _game.StartAtHome(matches: 12);
        _game.WaitUntil(() => WeekEventManager.Current is { HasStarted: true }, 20, "There is no event");

        // The album's introduction is shown first.
        _game.ComeAgain();
        _game.GoHome();
        for (int wins = 0; wins < 15; wins++)
        {
            _game.Do(() => GameEventManager.KeepPoints(WeekEventManager.Current!.UniqueId, 1).WrapErrors());
        }

        // The points have to be delivered before the connection goes, or the event would have no
        // prize waiting and the test would prove nothing.
        _game.WaitUntil(() => GameState.Player.EventPointsDue.Count == 0, 20, "Wins are lost");
        _game.IsOnline = false;
        // The jump from 12 to 31 matches gives the home screen something new to announce.
        _game.Do(() => GameState.Player.PlayerStats.GamesPlayed = 31);
        _game.ComeAgain();

        _game.WaitUntil(() => _game.Top is LetrixNewFeatureDialog or FeatureUnlockedDialog or AchievementsNewFeatureDialog or ChestHelpDialog, 30, "Nothing new is announced");
    }

    [Fact]
    public void Players_who_stopped_playing_matches_get_the_next_feature_announcement_after_some_days()
    {
        _time.GoTo(DayOfWeek.Monday);
        BeginWithNews();
        // With news marked as just heard, the first restart must stay silent. Four days later the
        // announcement must come although no match was played in between.
        _game.Do(ServiceLocator.FtueUnlockingFeaturesManager.MarkNewsHeard);
        _game.Restart(typeof(FeatureUnlockedDialog));
        Assert.Null(_game.Top);

        _time.Ahead += TimeSpan.FromDays(4);
        _game.Restart(typeof(FeatureUnlockedDialog));
        Assert.IsType<FeatureUnlockedDialog>(_game.Top);
    }

    [Fact]
    public void Offers_wait_until_a_pending_feature_announcement_has_been_shown()
    {
        BeginWithNews();
        _game.HasPrompts = true;
        _game.Engine.Clock.Advance(300);
        _game.ComeAgain();
        Assert.IsType<FeatureUnlockedDialog>(_game.Top);
        // No cooldown yet means that no offer or reminder came along with the announcement. After
        // two more matches the cooldown must be running, which shows that they were only
        // postponed.
        Assert.False(_game.Do(() => InterstitialPlanner.IsCoolingDown));

        _game.GoHome();
        _game.Do(() => GameState.Player.PlayerStats.GamesPlayed += 2);
        _game.ComeAgain();
        Assert.True(_game.Do(() => InterstitialPlanner.IsCoolingDown), "No offer or reminder comes at all");
    }

    [Fact]
    public void Reminders_appear_after_every_second_match_at_most_and_less_often_when_declined()
    {
        _time.GoTo(DayOfWeek.Monday);
        _game.StartAtHome(matches: 60);
        _game.MakeNewsOnly("");
        _game.Do(() => GameState.Player.GrantResource(KnownETs.ResourceTemplePickaxe, 5, GameTime.Now, new GrantContext(GrantContextType.Admin)));

        var told = Live(days: 8, matchesPerDay: 1);
        Assert.NotEmpty(told);
        // With one match a day, reminders on days 0 and 2 pass, while days 0 and 1 fail. An empty
        // list would pass too, hence the check before.
        Assert.DoesNotContain(told.Zip(told.Skip(1)), pair => pair.Second - pair.First < 2);

        told = Live(days: 21, matchesPerDay: 4);
        // Compares two spans of seven days, 0 to 6 and 14 to 20. The next check makes sure that
        // calmer does not mean silent from the second week on.
        Assert.True(told.Count(day => day < 7) > told.Count(day => day >= 14), $"It doesn't get calmer: {string.Join(", ", told)}");
        Assert.Contains(told, day => day >= 7);
    }

    /// <summary>Many players close the game while the dialog is open. That is a refusal too.</summary>
    [Fact]
    public void Closing_the_game_during_a_reminder_prevents_another_one_at_the_next_start()
    {
        _time.GoTo(DayOfWeek.Monday);
        _game.StartAtHome(matches: 60);
        _game.MakeNewsOnly("");
        _game.Do(() => GameState.Player.GrantResource(KnownETs.ResourceTemplePickaxe, 5, GameTime.Now, new GrantContext(GrantContextType.Admin)));
        // Stops on the first day with a reminder and leaves it open, since the restart below has
        // to happen while it is showing.
        for (int day = 0; day < 7 && _game.Top is null; day++)
        {
            _game.HavePlayed(GameState.Player.PlayerStats.GamesPlayed + 2);
            _time.Ahead += TimeSpan.FromDays(1);
            _game.Restart(_reminders);
        }

        Assert.NotNull(_game.Top);
        _game.Restart(_reminders);
        Assert.Null(_game.Top);
    }

    [Fact]
    public void A_league_result_from_days_ago_is_shown_even_right_after_another_prompt()
    {
        _time.GoTo(DayOfWeek.Sunday);
        _game.StartAtHome(matches: 60);
        _game.WaitUntil(() => ServiceLocator.Leagues is { IsRegistered: true, Position: > 0 }, 20, "The leagues do not open");
        // Moves from Sunday to Wednesday, so that the league's result is already days old when the
        // game starts again.
        _time.Ahead += TimeSpan.FromDays(3);
        _game.Reopen();
        _game.Start();

        // Simulates the daily reward for subscribers, which is shown first.
        _game.Do(ServiceLocator.FtueUnlockingFeaturesManager.MarkSpoken);
        _game.GoHome(typeof(LeagueRewardsDialog));
        Assert.IsType<LeagueRewardsDialog>(_game.Top);
    }

    /// <summary>Plays this many days, and declines all reminders. Returns the days on which the home screen showed one.</summary>
    private List<int> Live(int days, int matchesPerDay)
    {
        List<int> told = [];
        // Days count from 0 in each call, but the player's matches, date and earlier refusals
        // carry over from the call before.
        for (int day = 0; day < days; day++)
        {
            _game.HavePlayed(GameState.Player.PlayerStats.GamesPlayed + matchesPerDay);
            _time.Ahead += TimeSpan.FromDays(1);
            _game.Restart(_reminders);
            if (_game.Top is not null)
            {
                told.Add(day);
                // Leaving the dialog is the refusal, and it must happen before the next day
                // begins.
                _game.GoHome();
            }
        }

        return told;
    }

    /// <summary>Opens the home screen for a player who has continued to play since a feature unlocked that still has to be announced.</summary>
    private void BeginWithNews()
    {
        _game.StartAtHome(matches: 20);
        _game.MakeNewsOnly("");
        _game.Do(() =>
        {
            GameState.Player.PlayerStats.GamesPlayed++;
            // These two count as seen, so that the decoration feature, whose seen count is removed
            // next, is the one left to announce.
            GameState.Player.Flags["has_seen_letrix_new_feature"] = GameState.Player.Flags["has_seen_achievements_new_feature"] = 1;
            FtueUnlockingFeaturesManager.GetState(GameState.Player).NewDialogSeenCountByFeatureEtid.Remove(KnownETs.FeatureDecoration);
        });
    }
}
