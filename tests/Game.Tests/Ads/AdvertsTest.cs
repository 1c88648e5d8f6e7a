/*
 * Runs rewarded videos, interstitials, app-open adverts and the banner in a whole game, against a
 * simulated ad network whose behaviour the tests set. A test typically starts an advert inside the
 * game, keeps its unfinished task, taps or lets time pass until the task completes, and then
 * checks the result. AssertAllGoesOn finally shows that the player can carry on. The banner tests
 * instead measure where things lie on the screen, with and without the strip.
 */
using Studio.Engine;

namespace Studio.Game.Tests;

/// <summary>Every kind of advert with every possible outcome, by taps.</summary>
public sealed class AdvertsTest : IDisposable
{
    private readonly StartedGame _game = new();

    public AdvertsTest()
    {
        _game.StartAtHome(matches: 12);
        // Loading is quick, so running the game for two seconds is enough to have an advert ready.
        Network.LoadSeconds = 0.5;
        Network.HasGoodBuyers = true;
    }

    /// <summary>
    /// Looks up the current network each time, because a restart of the game brings a new one with
    /// its own settings.
    /// </summary>
    private DesktopAdNetwork Network => _game.Do(() => DesktopAdNetwork.Current);

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("RewardButton", 0, true)]
    [InlineData("RewardButton", 0.3, true)]
    [InlineData("RewardButton", 2, false)]
    [InlineData("SkipButton", 0, false)]
    public async Task A_video_pays_only_if_it_is_completed_and_its_reward_is_confirmed_in_time(string button, double delay, bool pays)
    {
        Network.RewardDelay = delay;
        // The task is kept and not awaited, because the test itself has to tap the button that
        // ends the video.
        var watched = _game.Do(() => SpawnRewardedVideo.Watch("test"));
        _game.Tap(button);
        _game.WaitUntil(() => watched.IsCompleted);
        // Lets the confirmation that comes after two seconds arrive too. By then the video has
        // ended without a reward, and the late message must not disturb the game.
        _game.Run(3);
        Assert.Equal(pays, await watched);
        AssertAllGoesOn();
    }

    [Fact]
    public void The_player_can_watch_another_video_right_after_closing_one_early()
    {
        var closed = _game.Do(() => SpawnRewardedVideo.Watch("test"));
        _game.Tap("SkipButton");
        _game.WaitUntil(() => closed.IsCompleted);
        _game.Do(() => SpawnRewardedVideo.Watch("test").WrapErrors());
        // Also stops at an alert, so a refused video fails the check below at once and not by a
        // timeout.
        _game.WaitUntil(() => _game.Top is AlertDialog or VideoAdvertDialog);
        Assert.IsType<VideoAdvertDialog>(_game.Top);
    }

    [Fact]
    public void The_watch_button_is_hidden_after_a_video_was_unavailable_until_there_is_one_again()
    {
        _game.Do(() => W2EPromptDialog.Display(PlayerGame.Grant(KnownETs.Gems, 5)).WrapErrors());
        _game.Run(1);
        // The prompt is already open under the failing video, so its button must react to the
        // change while it is shown.
        Network.HasVideoBuyers = false;
        _game.Do(() => SpawnRewardedVideo.Watch("test").WrapErrors());
        _game.WaitUntil(() => _game.Top is AlertDialog);
        _game.PressBack();
        _game.Run(1);
        Assert.False(_game.CanReach("WatchButton"));

        Network.HasVideoBuyers = true;
        // Nothing tells the game that videos are back. It has to find out by its own retries,
        // which may take a while.
        _game.WaitUntil(() => _game.CanReach("WatchButton"), 90, "The button doesn't come back");
    }

    /// <summary>Each failed load used to start another endless series of retries.</summary>
    [Fact]
    public void Repeated_ad_load_failures_do_not_multiply_the_retries()
    {
        Network.HasBuyers = false;
        int loads = 0;
        // Counts only failed loads of rewarded videos, since other formats fail and retry as well.
        _game.Do(() => DesktopAdNetwork.Current.Noticed += notice => loads += notice is { Kind: AdNoticeKind.LoadFailed, Format: AdFormat.Rewarded } ? 1 : 0);
        for (int i = 0; i < 5; i++)
        {
            _game.Do(() => ServiceLocator.Ads.OnPlayerExperimentsLoaded());
            _game.Do(() => ServiceLocator.Ads.DisplayRewardedVideo("test", "1").WrapErrors());
            _game.Run(2);
        }

        // The failures provoked by the loop don't count. What follows are only the retries that go
        // on by themselves, which must be at most 8 in 130 seconds however many loads failed
        // before.
        loads = 0;
        _game.Run(130);
        Assert.InRange(loads, 0, 8);
    }

    [Theory]
    [InlineData(DesktopAdNetwork.Outcome.FailsToDisplay, 20)]
    [InlineData(DesktopAdNetwork.Outcome.IsLost, 200)]
    public async Task A_video_that_fails_or_never_reports_back_ends_without_a_reward(DesktopAdNetwork.Outcome outcome, int seconds)
    {
        // Gives the video time to load, so the failure happens while it is displayed and not
        // before.
        _game.Run(2);
        Network.NextOutcome = outcome;
        var watched = _game.Do(() => SpawnRewardedVideo.Watch("test"));
        // A lost advert sends no message that it has ended, so the game must give up by itself.
        // That takes much longer than a reported failure, hence 200 seconds against 20.
        _game.WaitUntil(() => _game.Top is AlertDialog || watched.IsCompleted, seconds, "The advert never ends");
        _game.PressBack();
        _game.WaitUntil(() => watched.IsCompleted);
        Assert.False(await watched);
        AssertAllGoesOn();
    }

    [Fact]
    public async Task A_video_still_pays_its_reward_if_the_device_slept_while_it_was_open()
    {
        var watched = _game.Do(() => SpawnRewardedVideo.Watch("test"));
        _game.WaitUntil(() => _game.Top is VideoAdvertDialog);
        _game.Run(2);
        // The clock jumps by an hour in the middle of the video. The game must not take this for
        // an advert that never reported back, or the player would lose the reward.
        _game.Engine.Clock.Skip(3600);
        _game.WaitUntil(() => watched.IsCompleted, 100, "The video stays for ever");
        Assert.True(await watched);
        AssertAllGoesOn();
    }

    /// <summary>Interstitials, and adverts that are shown when a player returns after some minutes.</summary>
    [Theory]
    [InlineData(AdFormat.Interstitial, DesktopAdNetwork.Outcome.Shown)]
    [InlineData(AdFormat.Interstitial, DesktopAdNetwork.Outcome.FailsToDisplay)]
    [InlineData(AdFormat.Interstitial, DesktopAdNetwork.Outcome.IsLost)]
    [InlineData(AdFormat.AppOpen, DesktopAdNetwork.Outcome.Shown)]
    [InlineData(AdFormat.AppOpen, DesktopAdNetwork.Outcome.FailsToDisplay)]
    [InlineData(AdFormat.AppOpen, DesktopAdNetwork.Outcome.IsLost)]
    public void An_unrequested_ad_always_ends_and_returns_the_player_to_the_game(AdFormat format, DesktopAdNetwork.Outcome outcome)
    {
        _game.Run(2);
        var told = new List<AdNoticeKind>();
        // Keeps what the network reports for this format, to prove later that the advert was
        // really attempted.
        _game.Do(() => DesktopAdNetwork.Current.Noticed += notice =>
        {
            if (notice.Format == format)
            {
                told.Add(notice.Kind);
            }
        });
        Network.NextOutcome = outcome;
        var shown = Show(format);
        _game.WaitUntil(() => shown.IsCompleted, 220, "The advert never ends");
        // The game could also complete the task without showing anything, so the network's report
        // is checked too. A lost advert gets as far as being displayed but is never reported as
        // hidden.
        _game.WaitUntil(() => told.Contains(outcome switch
        {
            DesktopAdNetwork.Outcome.Shown => AdNoticeKind.Hidden,
            DesktopAdNetwork.Outcome.IsLost => AdNoticeKind.Displayed,
            _ => AdNoticeKind.DisplayFailed,
        }));
        AssertAllGoesOn();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task The_player_sees_an_alert_when_the_ad_network_has_no_video_or_does_not_respond(bool answers)
    {
        (Network.HasBuyers, Network.Answers) = (false, answers);
        var watched = _game.Do(() => SpawnRewardedVideo.Watch("test"));
        // Without buyers the network reports a failure, and without answers it stays silent. Both
        // must lead to the same alert.
        _game.WaitUntil(() => _game.Top is AlertDialog);
        _game.PressBack();
        _game.WaitUntil(() => watched.IsCompleted);
        Assert.False(await watched);
        AssertAllGoesOn();
    }

    /// <summary>The player may be about to tap.</summary>
    [Fact]
    public void Dialogs_hide_the_banner_and_removing_it_changes_the_layout_only_on_the_next_screen()
    {
        _game.WaitForBanner();
        Assert.True(_game.CanReach("HomeTabButton"), "The banner lies over the tabs");
        // Measured while the banner is shown, as the reference for both comparisons below.
        var place = PlaceOfTabs();
        _game.Do(() => SettingsDialog.Display().WrapErrors());
        _game.Run(1);
        Assert.Empty(_game.FindAll<AdvertStrip>());
        _game.PressBack();
        _game.Run(1);
        Assert.Single(_game.FindAll<AdvertStrip>());

        // When a player buys an ad-free game, the banner disappears immediately, but the layout only changes with the next screen.
        _game.Do(() => GameState.Player.AdFreeDate = Google.Protobuf.WellKnownTypes.Timestamp.FromDateTime(GameTime.Now.AddDays(1)));
        // The date was changed directly in the player record, so the banner is told to look at it
        // again.
        _game.Do(MainAdBanner.Instance!.AdjustFeatureVisibility);
        _game.Run(1);
        Assert.Empty(_game.FindAll<AdvertStrip>());
        Assert.Equal(place, PlaceOfTabs());
        // Coming to the screen anew is the moment at which the reserved space may be given up.
        _game.ComeAgain();
        Assert.NotEqual(place, PlaceOfTabs());

        System.Numerics.Vector2 PlaceOfTabs() => TouchedGame.MiddleOf(_game.Find("HomeTabButton")!);
    }

    /// <summary>The word game is drawn without the banner, and the home screen reserves space for it while the word game is still closing.</summary>
    [Fact]
    public void The_word_game_board_keeps_its_height_while_its_screen_closes()
    {
        _game.WaitForBanner();
        _game.Do(() => ServiceLocator.LetrixManager.BeginLetrixGame(ServiceLocator.LetrixManager.EasyBoardEtid, "test", "", isProgressionQuest: false).WrapErrors());
        // Waits until the opening animation is over and input is accepted, so only the closing is
        // measured.
        _game.WaitUntil(() => _game.View is LetrixGameScreen { State: ScreenState.Shown, InputDisabled: false });
        _game.Run(1);
        var board = ((LetrixGameScreen)_game.View!).GameBoard;
        _game.Do(() => _game.View!.Back());
        // Collects the rounded height in each frame until the board is inactive. A single jump of
        // the layout would add a second value.
        HashSet<int> heights = [];
        while (board.SceneObject.ActiveInHierarchy)
        {
            heights.Add(_game.Do(() => (int)MathF.Round(board.Transform.WorldCorners()[1].Y - board.Transform.WorldCorners()[0].Y)));
            _game.Engine.Frame();
        }

        Assert.Single(heights);
    }

    [Fact]
    public void The_layout_moves_gradually_when_the_banner_is_hidden()
    {
        _game.WaitForBanner();
        _game.Run(1);
        float before = HeightOfTabs();
        // The banner stays suppressed until this is disposed at the end of the test.
        using var quiet = _game.Do(MainAdBanner.SuppressForNow);
        _game.Do(MainAdBanner.Instance!.Settle);
        // Just a few frames, so the layout has only begun to move.
        _game.Run(0.04);
        float first = HeightOfTabs();
        _game.Run(0.5);
        float all = MathF.Abs(HeightOfTabs() - before);
        // Without a clear movement the next check would prove nothing, as it would also pass on a
        // screen that stands still.
        Assert.True(all > 50, "The screen has not moved");
        // If the whole way is 100, the first frames may cover at most 50. A layout that jumps
        // would already be at 100.
        Assert.InRange(MathF.Abs(first - before), 0, all / 2);

        float HeightOfTabs() => TouchedGame.MiddleOf(_game.Find("HomeTabButton")!).Y;
    }

    [Fact]
    public void The_consent_form_hides_the_banner_and_the_background_keeps_its_full_height_after_a_blur()
    {
        _game.WaitForBanner();
        _game.Do(() => ConsentForm.Display(old: true).WrapErrors());
        _game.Run(1);
        Assert.Empty(_game.FindAll<AdvertStrip>());
        _game.Do(_game.Find<ConsentForm>().OnCloseClicked);
        _game.Run(1);
        Assert.Single(_game.FindAll<AdvertStrip>());

        _game.Do(ServiceLocator.UI.BlurAll);
        // The layout is settled between blurring and unblurring, while the banner is back, so a
        // background that follows the banner's space would end up too low.
        _game.Do(MainAdBanner.Instance!.Settle);
        _game.Do(ServiceLocator.UI.UnBlurAll);
        Assert.Equal(EngineApp.ScreenSize.Y, _game.Do(() => ServiceLocator.UI.BackgroundCanvas.Transform.Height));
    }

    /// <summary>The banner is hidden, but the screen still reserves space for it.</summary>
    [Fact]
    public void Tutorial_text_does_not_cover_the_new_match_button()
    {
        _game.WaitForBanner();
        _game.Run(1);
        var step = new UXScriptAction
        {
            TutorialOverlay = new() { BodyText = new() { Sheet = LocalizationSheet.Ftue, Key = "events" }, OverlayType = UxTutorialOverlayType.HalfBottomCenter },
        };
        // The overlay is opened while the banner is shown. It hides the strip, but the button
        // stays where the reserved space has put it.
        _game.Do(async () => (await TutorialOverlay.Create()).Display(step)).WrapErrors();
        _game.Run(1);
        Assert.Empty(_game.FindAll<AdvertStrip>());
        var (_, topOfButton) = HeightsOf(_game.Do(() => ServiceLocator.UI.GetHighlightableElements("new_game", errorOnMissing: true)[0].SceneObject));
        var (bottomOfWords, _) = HeightsOf(_game.Find<TutorialTextLayout>().SceneObject);
        // Heights grow upwards, so the lower edge of the words has to be at or above the upper
        // edge of the button.
        Assert.True(bottomOfWords >= topOfButton, "The words lie over the button for a new match");
    }

    /// <summary>Parts that are placed relative to the top of the screen have less space than without a banner.</summary>
    [Fact]
    public void The_banner_does_not_cover_the_table_buttons_and_is_hidden_at_the_end_of_a_match()
    {
        _game.WaitForBanner();
        _game.OpenMatch(_game.StartTurn(turn => turn.Dice.Add([1, 5, 2, 3, 4, 4])).Id);
        _game.WaitUntil(() => _game.CanReach("SubmitButton"), what: "Nothing can be banked");
        Assert.NotEmpty(_game.FindAll<AdvertStrip>());
        var (bottomOfPowerUp, _) = HeightsOf(_game.Table.ReRollPowerUpButton.SceneObject);
        var (bottomOfBank, topOfBank) = HeightsOf(_game.Table.SubmitButton);
        // From the bottom up, the order must be banner, bank button, power-up button. This and the
        // next check compare the edges of neighbours.
        Assert.True(topOfBank <= bottomOfPowerUp, "The button to bank lies over the one to roll again");
        Assert.True(bottomOfBank >= MainAdBanner.Height, "The banner lies over the button to bank");

        _game.WinMatch();
        _game.WaitForEnd();
        _game.Run(1);
        Assert.Empty(_game.FindAll<AdvertStrip>());
    }

    [Fact]
    public async Task A_second_ad_is_refused_while_another_one_is_showing()
    {
        _game.Run(2);
        // Both are requested in the same step, the video first, so the interstitial arrives while
        // the video is already under way.
        var both = _game.Do(() => Task.WhenAll(
            ServiceLocator.Ads.DisplayRewardedVideo("one", "1"), SpawnInterstitial.Spawn(new("test"), "2", "two")));
        _game.WaitUntil(() => _game.Top is VideoAdvertDialog);
        Assert.True(_game.Engine.Audio.IsMuted, "The advert that was refused has brought the game's sound back");
        _game.Tap("RewardButton");
        _game.WaitUntil(() => both.IsCompleted);
        // The results come in the order of the requests, not in the order in which the adverts
        // finished.
        Assert.Equal([true, false], (await both).Select(result => result.ShownSuccessfully));
        AssertAllGoesOn();
    }

    [Fact]
    public async Task Players_can_watch_eight_videos_a_day_even_if_the_game_restarts()
    {
        int watched = 0;
        // Two more tries than the limit, so a missing limit would show as 10.
        for (int tries = 0; tries < 10; tries++)
        {
            // The restart comes after five videos. If the count were not saved, all ten tries
            // would succeed.
            if (tries == 5)
            {
                _game.KillAndRestart();
                Network.LoadSeconds = 0.5;
            }

            // Lets the next video load, so an unavailable one means the limit and not a slow
            // network.
            _game.Run(3);
            if (!_game.Do(ServiceLocator.Ads.IsRewardedVideoAvailable))
            {
                break;
            }

            var video = _game.Do(() => SpawnRewardedVideo.Watch("test"));
            _game.Tap("RewardButton");
            _game.WaitUntil(() => video.IsCompleted);
            watched += await video ? 1 : 0;
        }

        Assert.Equal(8, watched);
    }

    [Theory]
    [InlineData(AdFormat.Interstitial)]
    [InlineData(AdFormat.AppOpen)]
    public void The_turn_timer_and_the_sound_are_paused_until_an_ad_ends(AdFormat format)
    {
        _game.Run(2);
        List<bool> breaks = [];
        _game.Do(() => AdvertBreak.Subscribe(breaks.Add));
        var shown = Show(format);
        _game.WaitUntil(() => _game.Top is VideoAdvertDialog);
        // One call with true when the break begins, and later one with false. Comparing the whole
        // list also catches a repeated call.
        Assert.Equal([true], breaks);
        Assert.True(_game.Engine.Audio.IsMuted);
        // Nobody taps here, so the advert has to close by itself.
        _game.WaitUntil(() => shown.IsCompleted, 20, "It doesn't go by itself");
        Assert.Equal([true, false], breaks);
        AssertAllGoesOn();
    }

    /// <summary>
    /// Starts an advert and returns its task unawaited, so a test can look at the game while the
    /// advert is showing and then wait for the end.
    /// </summary>
    private Task Show(AdFormat format) => _game.Do(() => format == AdFormat.Interstitial
        ? InterstitialPlanner.ShowAdvert(new(new("test"), "test", KnownETs.InterstitialAdEtid)) : AppOpenAdverts.Greet(400));

    /// <summary>Checks that no dialog is open, the sound is on, and no errors were logged.</summary>
    private void AssertAllGoesOn()
    {
        // Closing dialogs and the loading screen may take some frames after the advert's task has
        // completed.
        _game.WaitUntil(() => !_game.Do(() => ServiceLocator.UI.IsDialogOpen || LoadingScreen.Instance is not null));
        Assert.False(_game.Engine.Audio.IsMuted);
        _game.Run(1);
        // Opening the settings proves that taps reach the home screen again. The dialog stays
        // open, so this check has to come last in a test.
        _game.Tap("SettingsButton");
        _game.WaitUntil(() => _game.Top is SettingsDialog);
        Assert.Empty(_game.Errors);
    }

    /// <summary>Returns the lower and upper edge of an object, measured from the bottom of the screen.</summary>
    private (float Bottom, float Top) HeightsOf(SceneObject thing) => _game.Do(() =>
    {
        // Corners 0 and 2 are opposite each other, the lower and the upper one. World positions
        // are measured from the middle of the screen: at a screen height of 1000, a corner at -400
        // is 100 above the bottom.
        var corners = thing.Transform.WorldCorners();
        float bottom = -EngineApp.ScreenSize.Y / 2;
        return (corners[0].Y - bottom, corners[2].Y - bottom);
    });
}
