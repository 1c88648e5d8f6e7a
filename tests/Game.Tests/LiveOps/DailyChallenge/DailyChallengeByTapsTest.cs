/*
 * Drives the daily challenge's entry, failure and reward dialogs by taps on a ScreenGame that
 * belongs to one test case. State is changed inside Do, Run then gives dialogs and animations time
 * to finish, and the checks read the player's gems and streak and the dialogs still open. Buttons
 * are tapped twice so that an answer, payment or reward handled twice shows up in the balance or
 * as an error.
 */
using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>The way into a challenge and out of it. Its game is still missing.</summary>
public sealed class DailyChallengeByTapsTest : IDisposable
{
    private readonly ScreenGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>After two missed days the streak can be kept for ten gems.</summary>
    [Theory]
    [InlineData("CoinButtonContainer", 4, 10)]
    [InlineData("RejectButton", 0, 0)]
    public void Whoever_has_missed_a_day_is_asked_once(string answer, int streak, int paid)
    {
        _game.Do(() => DailyChallengeScenes.Enter(4, 3));
        _game.Do(() => SampleGame.OpenLobby());
        int gems = GameState.Player.GetCoins(GameTime.Now);
        Assert.True(DailyChallengeManager.IsDailyChallengeAvailable);
        _game.Run(0.5);
        _game.Do(() => _game.Find<LobbyCarouselView>().ScrollToItemType(CarouselItemType.DailyChallenge));
        _game.Run(0.5);
        _game.Tap(_game.Find<DailyChallengeCarouselView>().SceneObject);
        _game.Run(1);
        _game.Tap(answer, times: 2);
        _game.Run(3);
        Assert.False(DailyChallengeManager.IsDailyChallengeAvailable);
        // CoinButtonContainer keeps the streak at 4 and leaves gems - 10, where a second payment
        // would leave gems - 20. RejectButton drops the streak to 0 and costs nothing.
        Assert.Equal((streak, gems - paid), (GameState.Player.DailyChallengeState.Streak, GameState.Player.GetCoins(GameTime.Now)));
        Assert.Empty(_game.FindAll<DailyChallengeCarouselView>());
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public async Task Whoever_fails_pays_for_another_try_once()
    {
        _game.Do(() => GameState.Player.DailyChallengeState = new() { GameInProgress = new() });
        int gems = GameState.Player.GetCoins(GameTime.Now);
        var asked = _game.Do(() =>
        {
            ServiceLocator.Ads.HasVideos = false;
            return DailyChallengeFailedDialog.Display(1000, 900);
        });
        _game.Run(1);
        _game.Tap("GemsButton", times: 2);
        _game.Run(1);
        // Checking IsCompleted first makes a dialog that never closes fail here instead of hanging
        // the await.
        Assert.True(asked.IsCompleted && await asked);
        Assert.Equal(gems - 10, GameState.Player.GetCoins(GameTime.Now));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Rewards_are_collected_and_lead_on()
    {
        _game.Open(DailyChallengeScenes.SeventhDay);
        _game.Run(2);
        _game.Tap("CollectButton", times: 2);
        _game.WaitUntil(() => _game.Top is ChestOverlayDialog, 10, "There is no chest");
        // Closes whatever follows the chest, at most 20 dialogs, so one that refuses to close
        // cannot loop forever.
        for (int i = 0; i < 20 && _game.Top is not null; i++)
        {
            _game.PressBack();
            _game.Run(1);
        }

        _game.Run(2);
        Assert.NotNull(_game.Find("HomeButton"));
        Assert.Empty(_game.Errors);
    }
}
