/*
 * Starts a whole game, brings a player with some history to the home screen, and then acts mostly
 * through taps and waits. The players begin with two Skip-Its, so each expected balance is two
 * plus what was bought or taken, minus what was used. Scenarios that need fewer take them away
 * with a negative grant before anything else happens. Changes to the game's state go through
 * `_game.Do`, and `WaitUntil` lets the game run until a dialog or balance appears.
 */
namespace Studio.Game.Tests;

/// <summary>Skip-Its are bought on the home screen, and used instead of watching videos.</summary>
public sealed class SkipItsByTapsTest : IDisposable
{
    private readonly StartedGame _game = new();

    public SkipItsByTapsTest()
    {
        // The first match has to be started before the player's state is edited, and the edits
        // come before `GoHome`, so the home screen already sees a player with 50 games. The fixed
        // seed makes draws from `Game.Random` repeatable.
        _game.StartFirstMatch();
        _game.Game.Random = new Random(1);
        _game.Do(() => (GameState.Player.PlayerStats ??= new()).GamesPlayed = 50);
        _game.GoHome();
    }

    public void Dispose() => _game.Dispose();

    /// <summary>Also if no video is available.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_skip_ticket_grants_the_reward_without_a_video(bool hasVideos)
    {
        // This is set before the wheel is opened, so the dialogs see the chosen supply of videos
        // from the start.
        DesktopAdNetwork.Current.HasBuyers = hasVideos;
        _game.Tap("GemButton");
        _game.Tap("RouletteButton");
        _game.Tap("SpinButton", times: 2);
        _game.WaitUntil(() => _game.Find<PrizeWheel>().IsSpinning, 5, "The wheel does not turn");
        // Two at the start minus one for this spin leaves 1, whether or not a video was available.
        // The balance is checked while the wheel turns, before the prize is celebrated.
        Assert.Equal(1, SkipIts.Balance);
        _game.WaitUntil(() => _game.Top is SingleRewardCelebrationDialog, 20, "Nothing is celebrated");
        Assert.Empty(_game.Errors);
    }

    /// <summary>The card is free if no advert is available.</summary>
    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 2)]
    public void An_extra_daily_card_costs_a_skip_ticket_or_is_free_when_no_ad_is_available(bool hasAdverts, int left)
    {
        DesktopAdNetwork.Current.HasBuyers = hasAdverts;
        // The dialog is opened directly for the first daily bonus template that has random cards,
        // because the test does not depend on which day of the bonus is due.
        _game.Do(() => DailyBonusRandomCardsDialog.Display(ServiceLocator.GlobalEntityTemplateManager.GetEntityTemplatesByTag(EntityTag.DailyBonusSystem, includeAbstract: false)
            .First(et => et.Components.DailyBonus.RandomCards is not null).EntityTemplateId, fromFtue: false).WrapErrors());
        _game.WaitUntil(() => _game.Top is DailyBonusRandomCardsDialog);
        _game.Run(1);
        var cards = _game.Find<DailyBonusRandomCardsDialog>().Cards;
        // The free pick takes the second card, as indexes start at 0. The extra pick below must
        // use another one, so that its grant can only come from the additional turn.
        _game.Tap(cards[1].SceneObject);
        _game.Run(4);
        _game.Tap("OneMoreButton", times: 2);
        // Without adverts the game gets 16 instead of 4 to decide that the card is free. Tapping
        // the next card before that would be too early.
        _game.Run(hasAdverts ? 4 : 16);
        _game.Tap(cards[4].SceneObject);
        _game.Run(1);
        Assert.NotNull(cards[4].Grant);
        // With adverts one of the two Skip-Its is spent and 1 is left; without them the card costs
        // nothing and both remain.
        Assert.Equal(left, SkipIts.Balance);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Skip_tickets_can_be_bought_in_their_shop()
    {
        _game.Tap("SkipItsButton", times: 2);
        _game.WaitUntil(() => _game.Top is SkipItsShopDialog);
        _game.Run(1);
        // The buy button is a sibling of the item's object, so the search starts at the parent.
        // Searching the whole screen for "BuyButton" could find another item's button.
        _game.Tap(_game.FindAll<SkipItsShopDialog>().Single().Items[1].SceneObject.Parent!.Find("BuyButton")!);
        _game.Tap("StorePayButton", times: 2);
        _game.WaitUntil(() => _game.Top is SingleRewardCelebrationDialog, 20, "Nothing is celebrated");
        // The two from the start plus the 30 in this pack make 32. The celebration must show only
        // the 30 that were bought.
        Assert.Equal(32, SkipIts.Balance);
        Assert.Equal(30, _game.Find<SingleRewardCelebrationDialog>().RewardItem.Grant!.GrantAmount);
        Assert.Empty(_game.Errors);
    }

    /// <summary>The shop opens while the player is paying for the chest, and the purchase runs within that payment.</summary>
    [Fact]
    public void A_player_without_skip_tickets_can_buy_some_while_opening_a_free_chest()
    {
        _game.Do(() =>
        {
            // Taking both Skip-Its away leaves a balance of 0, which is what makes the skip button
            // lead to the shop.
            GrantResourceCommand.Create(KnownETs.ResourceSkipIts, -2, "test", null).Enqueue().WrapErrors();
            GameState.Player.Experiments!.ReceivePellomarConfig(new Dictionary<string, string> { [ExperimentNames.FeatureSkipIts] = "2" });
        });
        _game.Tap("GemButton");
        _game.WaitUntil(() => _game.FindAll<ShopChestsView>().Count > 0);
        _game.Do(() => _game.Find<ShopChestsView>().OnRvChestClicked().WrapErrors());
        _game.Tap("SkipButton");
        _game.WaitUntil(() => _game.Top is SkipItsShopDialog);
        _game.Run(1);
        _game.Tap(_game.Find<SkipItsShopDialog>().Items[1].SceneObject.Parent!.Find("BuyButton")!);
        _game.Tap("StorePayButton");
        _game.WaitUntil(() => _game.Top is SingleRewardCelebrationDialog, 20, "Nothing is sold");
        // The celebration has to be closed first; the chest's payment then continues with the new
        // balance.
        _game.PressBack();
        _game.WaitUntil(() => _game.Top is ChestOverlayDialog, 20, "The chest stays shut");
        // 0 + 30 bought - 1 for the chest = 29. A result of 30 would mean that the chest was
        // opened without payment.
        Assert.Equal(29, SkipIts.Balance);
        Assert.Empty(_game.Errors);
    }

    /// <summary>The game is killed before the purchase is celebrated.</summary>
    [Fact]
    public void The_skip_ticket_offer_is_not_shown_again_after_a_purchase()
    {
        _game.Do(() => SkipItsOfferDialog.Display().WrapErrors());
        _game.Run(2);
        _game.Tap("BuyButton");
        _game.Tap("StorePayButton");
        // The pack of 20 raises the balance from 2 to 22. Waiting for the balance rather than for
        // a dialog lets the test stop the game before the celebration.
        _game.WaitUntil(() => SkipIts.Balance == 22, 20, "The pack does not come");
        // Nothing more may be saved from here on, so the restarted game only knows what was stored
        // before the kill.
        _game.Do(() => ServiceLocator.SimulationManager.PersistenceEnabled = false);
        _game.Reopen();
        _game.StartToScreen();
        Assert.Equal(22, SkipIts.Balance);
        // Ending the offer's waiting time rules out the timer as the reason, so `CanShow` can only
        // be false because of the purchase.
        _game.Do(() => SetTimerCommand.Create(SkipItsOfferDialog.TimerKey, GameTime.Now).Enqueue().WrapErrors());
        Assert.False(SkipItsOfferDialog.CanShow);
    }

    /// <summary>The Skip-It is only spent together with the reward, so a player whose game is killed before that still has it.</summary>
    [Fact]
    public async Task The_last_skip_ticket_can_be_used_once_and_is_spent_together_with_the_reward()
    {
        _game.Do(() =>
        {
            GrantResourceCommand.Create(KnownETs.ResourceSkipIts, -1, "test", null).Enqueue().WrapErrors();
            GameState.Player.Experiments!.ReceivePellomarConfig(new Dictionary<string, string> { [ExperimentNames.FeatureSkipIts] = "0" });
        });
        // Both attempts start in the same step, before either is paid, so they compete for the one
        // Skip-It that is left. Exactly one may return a `VideoPayment`.
        var spent = _game.Do(() => Task.WhenAll(SkipIts.TryUse("test"), SkipIts.TryUse("test")));
        _game.WaitUntil(() => spent.IsCompleted);
        var payment = Assert.Single((await spent).OfType<VideoPayment>());
        // The Skip-It is reserved but not spent: the available balance is 0, while the player's
        // resource still holds 1.
        Assert.Equal((0, 1), (SkipIts.Balance, GameState.Player.GetResourceValue(KnownETs.ResourceSkipIts, GameTime.Now, includeExpiring: true)));
        // The payment's commands take the resource away, and only then is the reservation
        // released. The balance must stay 0 after both steps.
        _game.Do(() => PlayerCommand.EnqueueTogether(payment.Commands).WrapErrors());
        _game.Do(payment.Dispose);
        Assert.Equal(0, SkipIts.Balance);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public async Task A_player_without_skip_tickets_can_watch_the_video_and_is_offered_a_pack_at_most_four_times()
    {
        _game.Do(() =>
        {
            GrantResourceCommand.Create(KnownETs.ResourceSkipIts, -2, "test", null).Enqueue().WrapErrors();
            GameState.Player.Experiments!.ReceivePellomarConfig(new Dictionary<string, string> { [ExperimentNames.FeatureSkipIts] = "2" });
        });
        var video = _game.Do(() => SpawnRewardedVideo.WatchOrSkip("test"));
        // Without Skip-Its this leads away from the video, and going back must return to the same
        // choice, where the video can still be watched.
        _game.Tap("SkipButton");
        _game.Run(1);
        _game.PressBack();
        _game.Run(1);
        _game.Tap("WatchButton");
        _game.Tap("RewardButton");
        _game.WaitUntil(() => video.IsCompleted);
        // A watched video is its own payment, so there are no commands that would take a Skip-It.
        Assert.Empty((await video)!.Commands);

        int times = 0;
        // Each round shows the offer, checks that it is blocked right afterwards, and ends the
        // waiting time to permit the next one. After the fourth round `CanShow` stays false
        // although the timer has ended, so the loop stops with `times` at 4.
        for (; SkipItsOfferDialog.CanShow; times++)
        {
            _game.Do(() => SkipItsOfferDialog.Display().WrapErrors());
            _game.Run(2);
            Assert.False(SkipItsOfferDialog.CanShow);
            _game.PressBack();
            _game.Run(1);
            _game.Do(() => SetTimerCommand.Create(SkipItsOfferDialog.TimerKey, GameTime.Now).Enqueue().WrapErrors());
        }

        Assert.Equal(4, times);
        Assert.Empty(_game.Errors);
    }
}
