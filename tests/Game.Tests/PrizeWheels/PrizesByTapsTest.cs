/*
 * Plays the whole game from the home screen to a wheel or scratch card, and checks that the prize
 * on display is the one the player received. The constructor brings a player with some history to
 * the home screen on a fixed day. Tests note the gems and undos first, tap their way to the prize,
 * and hand the earlier balance to Spin or CheckShown, which compares it with the current one. That
 * balance has to be taken before anything is drawn, because some wheels grant the prize while they
 * are still turning.
 */
using System.Numerics;
using Studio.Engine;

namespace Studio.Game.Tests;

/// <summary>A player taps the way to the prize of each wheel and of the scratch card, in the whole game.</summary>
public sealed class PrizesByTapsTest : IDisposable
{
    /// <summary>A day on which an album is active.</summary>
    private static readonly DateTimeOffset _day = new(2027, 2, 10, 12, 0, 0, TimeSpan.Zero);

    private readonly Calendar _time = new(_day);
    private readonly StartedGame _game;

    public PrizesByTapsTest()
    {
        _game = new StartedGame(time: _time);
        _game.StartFirstMatch();
        // A fixed seed makes the draws repeatable from run to run.
        _game.Game.Random = new Random(1);
        _game.Do(() =>
        {
            var player = GameState.Player;
            (player.PlayerStats ??= new()).GamesPlayed = 10;
            // Puts the installation a day back, in seconds.
            player.InstallDate.Seconds -= 86400;
            CardPackDialog.EnableGoToAlbumButton = false;
        });
        _game.GoHome();
    }

    private static Player Player => GameState.Player;

    private static int Gems => Player.GetGems(GameTime.Now);

    /// <summary>
    /// Undos that expire count too, otherwise a prize of that kind would seem to be missing.
    /// </summary>
    private static int Undos => Player.GetResourceValue(KnownETs.ResourceUndoPowerUp, GameTime.Now, includeExpiring: true);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_shop_wheel_grants_the_prize_shown_and_then_goes_on_cooldown()
    {
        _game.Tap("GemButton");
        for (int spin = 0; spin < 2; spin++)
        {
            var before = (Gems, Undos);
            // The repeated taps must not lead to a second spin or prize, which would upset the
            // exact balance that Spin checks.
            _game.Tap("RouletteButton", times: 2);
            _game.Tap("SpinButton", times: 2);
            _game.Tap("RewardButton", times: 2);
            Spin(before);
            _game.WaitUntil(() => _game.Find("Rest") is not null, 10, "The wheel does not rest");
            // While the wheel rests, a tap on its container must not open it.
            _game.Tap("RvRouletteContainer");
            _game.Run(1);
            Assert.Empty(_game.FindAll<PrizeWheel>());
            _game.Do(() =>
            {
                // Moves the last spin 20 hours into the past to end the cooldown, so that the
                // second pass can spin again. The view has to be refreshed to show this.
                Player.LastShopRouletteRv.Seconds -= 20 * 3600;
                _game.Find<ShopChestsView>().Refresh();
            });
        }

        Assert.Empty(_game.Errors);
    }

    /// <summary>If the game is killed while the wheel is turning, the player keeps the prize, and doesn't get a second spin.</summary>
    [Fact]
    public void Killing_the_game_during_a_spin_keeps_the_prize_and_the_cooldown()
    {
        var before = (Gems, Undos);
        _game.Tap("GemButton");
        _game.Tap("RouletteButton");
        _game.Tap("SpinButton");
        _game.Tap("RewardButton");
        // The balance changes as soon as the prize is drawn. The wheel must still be turning a
        // second later, or the game would not be killed during the spin.
        _game.WaitUntil(() => before != (Gems, Undos), 10, "Nothing was drawn");
        var after = (Gems, Undos);
        _game.Run(1);
        Assert.True(_game.Find<PrizeWheel>().IsSpinning);
        // From here on nothing is saved. The prize and the cooldown survive the restart only if
        // they were stored at the time of the draw.
        _game.Do(() => ServiceLocator.SimulationManager.PersistenceEnabled = false);
        _game.Reopen();
        _game.StartToScreen();

        Assert.Equal(after, (Gems, Undos));
        Assert.True(Player.LastShopRouletteRv.ToDateTime() > GameTime.Now.AddHours(-1));
    }

    [Fact]
    public void A_won_match_offers_a_prize_wheel_but_not_again_five_hours_later()
    {
        _game.Run(60);

        // The first match already leads to a new level, so no wheel is shown after it.
        for (int match = 0; match < 3; match++)
        {
            _game.WinMatch();
            _game.HasPrompts = true;
            _game.Tap("ContinueButton");
            _game.Tap("CollectButton");
            GoOn(() => _game.Top is GameFinishedPrizeWheelDialog || _game.Find("HomeButton") is not null, "Continue", "TapButton", "ClaimButton", "ClimbButton");
            // Only the second match brings the wheel. The first leads to a new level, and the
            // third comes just five hours after the wheel was used.
            Assert.Equal(match == 1, _game.Top is GameFinishedPrizeWheelDialog);
            if (match == 1)
            {
                var before = (Gems, Undos);
                _game.Tap("SpinButton");
                _game.Tap("RewardButton");
                Spin(before);
                _game.Do(() => ServiceLocator.Time.SetTimeOffset(TimeSpan.FromHours(5)));
            }

            _game.HasPrompts = false;
            _game.Tap("HomeButton");
            _game.GoHome();

            // Three wins in a row would grant an extra prize.
            GameState.Player.PlayerStats.CurrentWinStreak = 0;
        }

        Assert.Empty(_game.Errors);
    }

    /// <summary>If no video is available, an interstitial is shown instead.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_album_wheel_grants_card_packs_every_two_hours(bool hasVideos)
    {
        _game.Do(() => DesktopAdNetwork.Current.HasVideoBuyers = hasVideos);
        var albums = ServiceLocator.AlbumEventManager;
        // Stars are added to the cards, so a pack also counts if it brings stars and no new card.
        // The pattern matches whatever the state is, and only gives it a name.
        int Cards() => albums.GetAlbumEventState(albums.GetActiveAlbumEvent()!.EventEtid) is var state ? state.OwnedCards.Count + state.StarsForExchangeAmount : 0;
        int before = Cards();
        _game.Do(() => Player.PlayerStats.GamesPlayed++);
        _game.Meet<AlbumEventIntroDialog>();
        _game.GoHome();
        _game.Tap("AlbumTabButton");
        _game.Run(1);
        GoOn(() => _game.CanReach("FreePacksButton"), "GotItButton", "ContinueButton", "CloseButton");
        _game.Tap("FreePacksButton");
        _game.Tap("SpinButton");
        // An interstitial has no reward to confirm, so there is no button to tap.
        if (hasVideos)
        {
            _game.Tap("RewardButton");
        }

        _game.WaitUntil(() => _game.Top is SingleRewardCelebrationDialog or IAPCelebrationDialog, 20, "The packs do not come");
        Assert.True(Cards() > before);
        GoOn(() => _game.Top is AlbumCardPackPrizeWheel && _game.Find("CooldownCounter") is not null, "Continue", "TapButton", "Curtain");
        // A few seconds of the two hours have already passed when the counter is read.
        Assert.Contains("1h 59m", _game.Text("CooldownCounter"), StringComparison.Ordinal);
        _game.Tap("CloseButton");
        Assert.Empty(_game.Errors);
    }

    /// <summary>A payment still pays for its spin if it arrives long after the wheel was closed.</summary>
    [Theory]
    [InlineData(StoreAnswer.Pays)]
    [InlineData(StoreAnswer.Defers)]
    public void A_purchased_spin_grants_its_prize_even_if_the_payment_is_delayed(StoreAnswer answer)
    {
        var store = (DesktopStore)_game.Game.Store;
        store.Answer = answer;
        var before = (Gems, Undos);
        _game.Do(() => IapPrizeWheelDialog.DisplayIap().WrapErrors());
        _game.Tap("SpinButton", times: 2);
        _game.Tap("StorePayButton");
        if (answer == StoreAnswer.Defers)
        {
            _game.Tap("StoreOkButton");
            _game.Run(1);
            // A deferred payment must not grant anything yet. The wheel is closed next, so the
            // prize has to come without it.
            Assert.Equal(before, (Gems, Undos));
            _game.Tap("CloseButton");
        }

        // For a deferred payment, this also waits until the money arrives.
        Spin(before);
        // Spin has already matched the prize with the balance. This adds the minimum for a paid
        // wheel: 80 gems or at least one undo.
        Assert.True(Gems - before.Gems >= 80 || Undos > before.Undos);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_wheel_prize_is_granted_only_when_it_is_claimed()
    {
        var before = (Gems, Undos);
        _game.Do(() =>
        {
            var parameters = PrizeWheelDialogParams.Infinite;
            parameters.PrizeWheelEtid = KnownETs.DefaultPrizeWheel;
            parameters.Open().WrapErrors();
        });
        _game.Tap("FreeSpinButton", times: 2);
        _game.Tap("SpinButton");
        _game.Tap("RewardButton");
        _game.WaitUntil(() => _game.Find("ClaimButton") is not null, 20, "The wheel does not stop");
        // Here the wheel has stopped, but its prize must wait for the claim, unlike that of the
        // shop wheel.
        Assert.Equal(before, (Gems, Undos));

        // The button has promised a video, so it must not spend gems before it shows a price in gems.
        DesktopAdNetwork.Current.HasBuyers = false;
        _game.Tap("ClaimButton");
        _game.WaitUntil(() => _game.Top is AlertDialog, 10, "Nobody says that there is no video");
        _game.Run(1);
        _game.PressBack();
        Assert.Equal(before, (Gems, Undos));
        // Now the button shows its price in gems, so this tap pays. The second one must not pay
        // again.
        _game.Tap("ClaimButton", times: 2);
        // The price of 20 gems is taken off the earlier balance, since CheckShown expects the
        // prize to be the only difference.
        Spin((before.Gems - 20, before.Undos));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_scratch_card_reveals_the_prize_that_was_granted()
    {
        var before = (Gems, Undos);
        _game.Do(() => ScratchCardDialog.Display(KnownETs.FeatureScratchCard).WrapErrors());
        _game.WaitUntil(() => _game.Find("ClaimButton") is not null);
        // Before the card is claimed, rubbing must have no effect.
        Rub(0);
        Assert.Equal(0, _game.Find<ScratchCover>().Progress);
        _game.Tap("ClaimButton", times: 2);
        _game.Tap("RewardButton");
        _game.WaitUntil(() => before != (Gems, Undos), 10, "The card pays nothing");

        _game.Run(1);

        // Five strokes from side to side.
        for (int stroke = 0; stroke < 5; stroke++)
        {
            // Checked before each stroke, so four strokes must not be enough to reveal the prize.
            Assert.DoesNotContain(_game.FindAll<ScratchCardItemUI>(), tile => tile.WinningVisuals.ActiveSelf);
            Rub(stroke);
        }

        _game.WaitUntil(() => _game.FindAll<ScratchCardItemUI>().Any(tile => tile.WinningVisuals.ActiveSelf), 5, "The card is not rubbed off");
        var won = _game.FindAll<ScratchCardItemUI>().Where(tile => tile.WinningVisuals.ActiveSelf).ToList();
        // The winning prize is on three tiles.
        Assert.Equal(3, won.Count);
        // The prize was granted before the first stroke that counts, so the balance from the start
        // of the test is the right one to compare with.
        CheckShown(won[0].Grant!, before);
        _game.WaitUntil(() => _game.Top is null, 10, "The card does not close");
        Assert.Empty(_game.Errors);
    }

    /// <summary>Checks that the wheel stops at the prize that was granted, and that this is celebrated.</summary>
    private void Spin((int Gems, int Undos) before)
    {
        // The long limit covers the turning of the wheel as well as a payment that arrives late.
        _game.WaitUntil(() => _game.Top is SingleRewardCelebrationDialog, 60, "Nothing is celebrated");
        CheckShown(_game.Find<SingleRewardCelebrationDialog>().RewardItem.Grant!, before);
        _game.Run(1);
        _game.Tap("Curtain");
        _game.WaitUntil(() => _game.FindAll<PrizeWheel>().Count == 0, 10, "The wheel does not close");
    }

    /// <summary>Taps any of the buttons that lead on until the condition is met.</summary>
    private void GoOn(Func<bool> isThere, params string[] buttons)
    {
        // The condition is checked before each tap, so nothing more is tapped once it holds. After
        // 200 tries, or 100 seconds of game time, the test fails and names the dialog it is stuck
        // at.
        for (int tries = 0; !isThere(); tries++)
        {
            Assert.True(tries < 200, $"It goes no further than {_game.Top}");
            _game.TapAny(buttons);
            _game.Run(0.5);
            // Lets some real time pass as well, for work that doesn't follow the clock of the
            // game.
            Thread.Sleep(10);
        }
    }

    private static void CheckShown(Grant shown, (int Gems, int Undos) before)
    {
        bool isGems = shown.GrantSubjectId == KnownETs.Gems;
        // A prize that isn't gems is taken to be undos. From 100 gems and 2 undos, a prize of 3
        // undos must give exactly 100 and 5, so a prize of another kind, or one paid twice, fails.
        Assert.Equal((before.Gems + (isGems ? shown.GrantAmount : 0), before.Undos + (isGems ? 0 : shown.GrantAmount)), (Gems, Undos));
    }

    /// <summary>Simulates a quick stroke, for which only a few positions are reported.</summary>
    private void Rub(int stroke)
    {
        var cover = _game.Find<ScratchCover>().Transform;
        // The strokes 0 to 4 run at 0.4, 0.2, 0, -0.2 and -0.4 of the height from the centre,
        // which is from top to bottom.
        float y = cover.Position.Y + cover.Height * (0.4f - 0.2f * stroke);
        Post(HostEventKind.PointerDown, -0.45f);
        Post(HostEventKind.PointerMove, -0.1f);
        Post(HostEventKind.PointerMove, 0.45f);
        Post(HostEventKind.PointerUp, 0.45f);

        void Post(HostEventKind kind, float part)
        {
            var (scale, origin) = _game.Engine.View;
            // Converts from the scene to the window. The vertical part is subtracted because y
            // grows upwards in the scene and downwards in the window.
            _game.Host.Post(new HostEvent(kind, 1, new Vector2(origin.X + (cover.Position.X + part * cover.Width) * scale, origin.Y - y * scale)));
            // Gives the game time to handle each event before the next one arrives.
            _game.Run(0.02);
        }
    }
}
