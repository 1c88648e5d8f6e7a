/*
 * Plays the daily challenge through the simulated screen and then checks the player's streak,
 * gems, open views and logged errors. The tapping tests change the player or open a scene first,
 * let time pass with Run so that the screens can follow, and then tap objects by name. The
 * reminder test needs no taps and reads the pending notifications instead. xUnit creates and
 * disposes an instance for each case, so no case sees the state of another.
 */
using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>Opening and closing a daily challenge. Its game doesn't exist yet.</summary>
public sealed class DailyChallengeByTapsTest : IDisposable
{
    private readonly ScreenGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>After two missed days, the player can keep the streak for ten gems.</summary>
    [Theory]
    [InlineData("CoinButtonContainer", 4, 10)]
    [InlineData("RejectButton", 0, 0)]
    public void A_player_who_missed_a_day_is_asked_once_whether_to_keep_the_streak(string answer, int streak, int paid)
    {
        // Three days since the last challenge leave two days without one.
        _game.Do(() => DailyChallengeScenes.Enter(4, 3));
        _game.Do(() => SampleGame.OpenLobby());
        int gems = GameState.Player.GetGems(GameTime.Now);
        Assert.True(DailyChallengeManager.IsDailyChallengeAvailable);
        _game.Run(0.5);
        _game.TurnCardsTo(DailyChallengeFeature.Card);
        _game.Run(0.5);
        _game.Tap(_game.Find<DailyChallengeCarouselView>().SceneObject);
        _game.Run(1);
        // The second tap must not charge again or give a second answer.
        _game.Tap(answer, times: 2);
        _game.Run(3);
        Assert.False(DailyChallengeManager.IsDailyChallengeAvailable);
        Assert.Equal((streak, gems - paid), (GameState.Player.DailyChallengeState.Streak, GameState.Player.GetGems(GameTime.Now)));
        Assert.Empty(_game.FindAll<DailyChallengeCarouselView>());
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public async Task Retrying_after_a_failure_is_charged_once()
    {
        _game.Do(() => GameState.Player.DailyChallengeState = new() { GameInProgress = new() });
        int gems = GameState.Player.GetGems(GameTime.Now);
        // The task is kept rather than awaited here, because it can only finish after the taps
        // below.
        var asked = _game.Do(() =>
        {
            DesktopAdNetwork.Current.HasBuyers = false;
            return DailyChallengeFailedDialog.Display(1000, 900);
        });
        _game.Run(1);
        _game.Tap("GemsButton", times: 2);
        _game.Run(1);
        // Checking IsCompleted first makes a dialog that is still open fail the test instead of
        // blocking it at the await.
        Assert.True(asked.IsCompleted && await asked);
        Assert.Equal(gems - 10, GameState.Player.GetGems(GameTime.Now));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Collecting_the_rewards_opens_a_chest_and_then_shows_the_home_button()
    {
        _game.Open(DailyChallengeScenes.SeventhDay);
        _game.Run(2);
        _game.Tap("CollectButton", times: 2);
        _game.WaitUntil(() => _game.Top is ChestOverlayDialog, 10, "There is no chest");
        // The limit of twenty ends the loop even if a dialog refuses to close.
        for (int i = 0; i < 20 && _game.Top is not null; i++)
        {
            _game.PressBack();
            _game.Run(1);
        }

        _game.Run(2);
        Assert.NotNull(_game.Find("HomeButton"));
        Assert.Empty(_game.Errors);
    }

    /// <summary>It is noon. Reminders are sent an hour earlier, with a variation of up to half an hour.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(5, 0)]
    [InlineData(5, 1)]
    public void Nine_daily_challenge_reminders_are_scheduled_plus_one_to_save_a_streak(int streak, int daysAgo)
    {
        _game.Do(() =>
        {
            DailyChallengeScenes.Enter(streak, daysAgo);
            DailyChallengeManager.ScheduleLocalNotifications();
        });
        var messages = ServiceLocator.LocalNotifs.PendingNotifications;
        // Adds back the hour by which reminders are early: an offset of 82800 seconds is 23 hours
        // and becomes 24.
        double[] hours = [.. messages.Take(9).Select(message => (message.TimeOffsetSeconds / 3600.0) + 1)];
        // The first reminder is due at 24, the second at 48. An hour of 24.4 for the first is 0.4
        // late and passes.
        Assert.All(hours.Select((hour, day) => hour - ((day + 1) * 24)), late => Assert.InRange(late, -0.34, 0.51));
        Assert.Equal(3, messages.Take(9).Select(message => message.Body).Distinct().Count());
        // Only a player with a streak gets a tenth message, nine hours after the first: 24.2 leads
        // to 33.2.
        Assert.Equal(streak > 0 ? [hours[0] + 9] : [], messages.Skip(9).Select(message => (message.TimeOffsetSeconds / 3600.0) + 1), (a, b) => Math.Abs(a - b) < 0.01);
        Assert.Empty(_game.Errors);
    }
}
