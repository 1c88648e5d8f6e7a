/*
 * Plays the subscription screens of a started game by tapping named buttons, against a desktop
 * store that can be told to pay, decline, break or defer, and checks what the player then owns.
 * The constructor takes a new player past the first match and the tutorial; a test then usually
 * opens the sign-up through Begin and taps its way on. The flow runs only while the test moves the
 * game forward, so its task is kept and read later, or passed to WrapErrors when just the state
 * matters. Long spans are bridged with a time offset, short ones with Advance, and Rest checks
 * that no errors were logged.
 */
namespace Studio.Game.Tests;

/// <summary>A player subscribes, gets a gift every day, and cancels, all by taps in the running game.</summary>
public sealed class SubscribingByTapsTest : IDisposable
{
    private readonly StartedGame _game = new();

    /// <summary>
    /// xUnit builds a new instance for each test case, so each starts with its own game and player.
    /// The wait comes last because the sign-up must not be opened before the store manager has
    /// loaded; a test that reopens the game has to repeat that wait itself.
    /// </summary>
    public SubscribingByTapsTest()
    {
        _game.StartFirstMatch();
        _game.Leave();
        _game.Game.Do(HomeTabContent.EndNewGameTutorial);
        _game.WaitUntil(() => ServiceLocator.IapManager.HasCompletedLoading);
    }

    private static Player Player => GameState.Player;

    private static int Gems => Player.GetGems(GameTime.Now);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Premium_grants_gifts_until_the_cancelled_subscription_expires()
    {
        int before = Gems;
        var hasSubscribed = Begin();
        // Both buttons are tapped twice to show that a hasty player doesn't pay or subscribe
        // twice: below, exactly one subscription is active and exactly one gift of 25 gems has
        // arrived.
        _game.Tap("SubscribeButton", times: 2);
        _game.Tap("StorePayButton", times: 2);
        OpenChest();
        Assert.True(AnswerOf(hasSubscribed));
        Assert.Equal((before + 25, true, 1), (Gems, Player.IsSubscriptionActive, Player.Subscriptions.ActiveSubscriptions.Count));
        ComeHome();
        // The gift for today is already taken, so coming back to the home screen must not open the
        // chest a second time.
        Assert.False(ServiceLocator.UI.IsDialogOpen);

        // Other players see a crown.
        Assert.Contains("\"isVip\": true", (string)Player.GenerateMetadata(GameTime.Now)["MatchStats"], StringComparison.Ordinal);

        _game.Tap("SettingsButton");
        _game.Tap("SubscriptionInformationButton");
        _game.Tap("ManageButton");
        _game.Tap("CancelButton");
        _game.Tap("StoreOkButton");
        _game.Tap("CloseButton");
        _game.Game.Advance(1);
        _game.Tap("CloseButton");
        // Cancelling stops the renewal but not the time already paid for: two days on, the
        // subscription is still active and a second chest raises the total from before + 25 to
        // before + 50.
        _game.Game.Do(() => ServiceLocator.Time.SetTimeOffset(TimeSpan.FromDays(2)));
        Rest();
        Assert.True(Player.IsSubscriptionActive);
        ComeHome();
        OpenChest();
        Assert.Equal(before + 50, Gems);

        _game.Game.Do(() => ServiceLocator.Time.SetTimeOffset(TimeSpan.FromDays(4)));
        // The end of the subscription is polled, not asserted at once, because the game has to
        // keep running to notice it. Null afterwards means that no gift is due any more.
        _game.WaitUntil(() => !Player.IsSubscriptionActive);
        Assert.Null(Player.CheckForSubscriberGrants(GameTime.Now));
    }

    /// <summary>
    /// Leaves the home screen and returns to it, which gives home a new occasion to offer a due
    /// gift. The first test relies on this both ways: no dialog when nothing is due, a chest when a
    /// day has passed.
    /// </summary>
    private void ComeHome()
    {
        _game.Tap("ProfileButton");
        _game.Tap("BackButton");
        Rest();
    }

    [Theory]
    [InlineData(StoreAnswer.Declines)]
    [InlineData(StoreAnswer.Breaks)]
    [InlineData(StoreAnswer.Defers)]
    [InlineData(null)]
    public void Premium_is_not_activated_without_a_completed_payment(StoreAnswer? answer)
    {
        // For null the store would pay if asked, so a missing subscription can only come from the
        // player tapping the curtain instead of the pay button.
        int before = Gems;
        ((DesktopStore)_game.Game.Store).Answer = answer ?? StoreAnswer.Pays;
        var hasSubscribed = Begin();
        _game.Tap("AnnualPlan");
        _game.Tap("SubscribeButton");
        _game.Tap(answer is null ? "Curtain" : "StorePayButton");
        // Each answer other than a payment is followed by a store message that must be confirmed;
        // leaving by the curtain shows none.
        if (answer is not null)
        {
            _game.Tap("StoreOkButton");
        }

        Rest();
        Assert.False(AnswerOf(hasSubscribed));
        Assert.Equal((before, false), (Gems, Player.IsSubscriptionActive));
    }

    [Fact]
    public void A_paying_player_sees_no_smaller_offer_even_if_the_store_goes_offline()
    {
        _game.Do(() => Player.PlayerStats.GamesPlayed = 20);
        var store = (DesktopStore)_game.Game.Store;
        // Replaces the store's own dialog, so there is no pay button to tap. The payment goes
        // through first and the connection drops right after it, which leaves the game with a paid
        // order that it hasn't yet been able to process.
        store.Ask = (_, _, pay) =>
        {
            pay();
            store.IsReachable = false;
            return Task.CompletedTask;
        };
        Begin().WrapErrors();
        _game.Tap("SubscribeButton");
        _game.Game.Advance(3);
        Assert.Null(_game.Top);

        store.IsReachable = true;
        // Nothing is tapped after the store is back: the game has to find the payment and activate
        // the subscription by itself.
        _game.WaitUntil(() => Player.IsSubscriptionActive, 90);
    }

    [Fact]
    public void A_player_with_a_pending_Premium_order_sees_no_smaller_offers_or_adverts()
    {
        _game.Do(() => Player.PlayerStats.GamesPlayed = 20);
        var store = (DesktopStore)_game.Game.Store;
        (store.Answer, store.Delay) = (StoreAnswer.Defers, TimeSpan.FromHours(5));
        Begin().WrapErrors();
        _game.Tap("SubscribeButton");
        _game.Tap("StorePayButton");
        _game.Tap("StoreOkButton");
        _game.Game.Advance(3);
        Assert.Null(_game.Top);

        // Two hours are less than the five-hour delay, so the order is still pending when the game
        // is reopened, and the pending state has to survive that restart. Adverts stay off
        // although the subscription isn't active yet.
        _game.Do(() => ServiceLocator.Time.SetTimeOffset(TimeSpan.FromHours(2)));
        _game.Game.Advance(5);
        _game.Reopen();
        _game.StartToScreen();
        Assert.Equal((false, false, false), _game.Do(() => (Player.SeesAdverts, Player.CanUseAdFreeTime, Player.IsSubscriptionActive)));

        // No other subscription is sold in the meantime.
        _game.WaitUntil(() => ServiceLocator.IapManager.HasCompletedLoading);
        // While an order is pending, the flow answers with an alert in place of the sign-up, and
        // ends once the alert is closed.
        var again = Begin();
        _game.WaitUntil(() => _game.Top is AlertDialog);
        _game.PressBack();
        _game.WaitUntil(() => again.IsCompleted);

        // Six hours exceed the delay of five, so the deferred payment is now completed, and
        // waiting has to give way to an active subscription.
        _game.Do(() => ServiceLocator.Time.SetTimeOffset(TimeSpan.FromHours(6)));
        _game.WaitUntil(() => Player is { IsSubscriptionActive: true, AwaitsSubscription: false }, 90);
    }

    [Fact]
    public void A_returning_Premium_subscriber_is_welcomed_and_gets_the_first_gift_immediately()
    {
        int before = Gems;
        // The dialog is opened directly for the monthly product; no earlier subscription is set up
        // for this player.
        _game.Do(() => RenewSubscriptionDialog.Begin(ET.Get(KnownETs.IapVipMonthly01)!).WrapErrors());
        _game.WaitUntil(() => _game.Top is RenewSubscriptionDialog { HeaderText: var title } && title.Text == Loc.alize("premium_again_title"));
        _game.Tap("SubscribeButton");
        _game.Tap("StorePayButton");
        OpenChest();
        Assert.Equal(before + 25, Gems);
    }

    [Fact]
    public void Deleting_the_account_offers_to_cancel_Premium_first()
    {
        Begin().WrapErrors();
        _game.Tap("SubscribeButton");
        _game.Tap("StorePayButton");
        OpenChest();
        _game.Do(() => SettingsDialog.Display().WrapErrors());
        _game.Tap("DeleteMyAccountButton");
        _game.Tap("RedButton");
        // No plan was tapped before subscribing, so the preselected one was bought, and the
        // question must name it as the weekly plan.
        _game.WaitUntil(() => _game.Top is ConfirmDialog { BodyText: var body } && body.Text.Contains(Loc.alize(LocalizationSheet.Shop, "vip_weekly"), StringComparison.Ordinal));
        _game.Tap("GreenButton");
        _game.Tap("CancelButton");
        _game.Tap("StoreOkButton");
        _game.WaitUntil(() => _game.Top is DeleteAccountDialog);
        // The deletion dialog may open before the cancellation reaches the player's data, so the
        // date is waited for separately.
        _game.WaitUntil(() => Player.Subscriptions.ActiveSubscriptions[0].Terms.CancelledOn is not null);
    }

    [Fact]
    public void Deleting_the_account_offers_to_withdraw_a_pending_Premium_order()
    {
        (((DesktopStore)_game.Game.Store).Answer, ((DesktopStore)_game.Game.Store).Delay) = (StoreAnswer.Defers, TimeSpan.FromHours(5));
        Begin().WrapErrors();
        _game.Tap("SubscribeButton");
        _game.Tap("StorePayButton");
        _game.Tap("StoreOkButton");
        _game.Game.Advance(3);
        _game.Do(() => SettingsDialog.Display().WrapErrors());
        _game.Tap("DeleteMyAccountButton");
        _game.Tap("RedButton");
        // A pending order has its own text, compared as a whole with the plan's name filled in,
        // whereas an active subscription is only looked up by name.
        _game.WaitUntil(() => _game.Top is ConfirmDialog { BodyText: var body } && body.Text == Loc.alize("premium_left_ordered", "name", Loc.alize(LocalizationSheet.Shop, "vip_weekly")));
        _game.Tap("GreenButton");
        _game.Tap("CancelButton");
        _game.Tap("StoreOkButton");
        _game.WaitUntil(() => _game.Top is DeleteAccountDialog);
        _game.Do(() => ServiceLocator.Time.SetTimeOffset(TimeSpan.FromHours(6)));
        // Once the five-hour delay is over, the withdrawn order must stop being awaited without
        // ever having turned into a subscription.
        _game.WaitUntil(() => !Player.AwaitsSubscription, 90);
        Assert.False(Player.IsSubscriptionActive);
    }

    [Fact]
    public void A_player_who_declines_Premium_gets_a_smaller_offer_about_once_a_month()
    {
        _game.Do(() => Player.PlayerStats.GamesPlayed = 20);
        Decline();
        Assert.Null(_game.Top);
        _game.Open(() => LTOPromptDialog.Display(ET.IdOf("e_lto_secondary_offer_01")));
        Assert.IsType<HolidayLTODialog>(_game.Top);
        int before = Gems;
        _game.Tap("BuyButton");
        _game.Tap("StorePayButton");
        _game.Game.Advance(5);
        Assert.Equal((250, true), (Gems - before, Player.AdFreeDate.ToDateTime() > GameTime.Now.AddDays(6)));
        _game.ReadOn();

        // Declining again after 20 days brings no new offer, after 32 days it does. The list of
        // active offers is checked here, not the dialog on top.
        foreach (var (days, isOffered) in new[] { (20, false), (32, true) })
        {
            _game.Do(() => ServiceLocator.Time.SetTimeOffset(TimeSpan.FromDays(days)));
            _game.Game.Advance(2);
            _game.ReadOn();
            Decline();
            Assert.Equal(isOffered, _game.Do(() => ServiceLocator.LTO.GetActiveLtos(sorted: true).Exists(offer => offer.EntityTemplateId == ET.IdOf("e_lto_secondary_offer_01"))));
        }
    }

    /// <summary>
    /// The offer of Premium replaces an advert, so nothing else is shown before it. After a payment, even a pending one, there is no advert.
    /// </summary>
    [Theory]
    [InlineData(null, true)]
    [InlineData(StoreAnswer.Pays, false)]
    [InlineData(StoreAnswer.Defers, false)]
    public void An_advert_follows_the_Premium_offer_only_if_the_player_declines(StoreAnswer? answer, bool isShown)
    {
        Task? offer = null;
        // Gets one entry per advert break, telling whether the offer's task was complete by then.
        // An empty list means no advert; a first entry of false means that an advert began while
        // callers were still waiting for the offer.
        List<bool> isOfferOver = [];
        ((DesktopStore)_game.Game.Store).Answer = answer ?? StoreAnswer.Pays;

        // No offer is shown in the first minute after the start.
        _game.Game.Advance(60);
        _game.Do(() =>
        {
            Player.PlayerStats.GamesPlayed = 20;
            // Subscribed before the offer is displayed so that no break is missed. The callback
            // reads the offer variable, which is set only when Display returns.
            AdvertBreak.Subscribe(_ => isOfferOver.Add(offer!.IsCompleted));
            offer = InterstitialPlanner.Display(new(new("test"), "test", KnownETs.InterstitialAdEtid));
        });
        _game.Game.Advance(1);

        // Other features can't close the offer, because leaving it would show the advert.
        Assert.False(_game.Do(() => ServiceLocator.UI.TryLeaveDialogs()));
        Assert.Empty(isOfferOver);
        _game.Tap("SubscribeButton");
        _game.Game.Advance(2);
        if (answer is null)
        {
            _game.Tap("CloseButton");
        }
        else
        {
            // The first tap on this name only led from the advert's offer to the sign-up; this
            // second one starts the purchase.
            _game.Tap("SubscribeButton");
            _game.Tap("StorePayButton");
            if (answer == StoreAnswer.Defers)
            {
                _game.Tap("StoreOkButton");
            }
        }

        _game.Game.Advance(5);

        // Home waits for the end of the advert before it shows its news.
        Assert.Equal(isShown, isOfferOver is [false, ..]);
        Assert.True(offer!.IsCompletedSuccessfully);
    }

    private void Decline()
    {
        Begin().WrapErrors();
        _game.Tap("CloseButton");
        _game.Game.Advance(2);
    }

    private Task<bool> Begin() => _game.Game.Do(() => SubscriptionSignupFlow.Begin(wasInterstitial: false, forceEntityTemplate: null));

    /// <summary>
    /// Checks for completion first, because waiting on an unfinished flow would block the very
    /// thread that has to advance the game. GetResult also rethrows a failure of the flow
    /// unwrapped.
    /// </summary>
    private static bool AnswerOf(Task<bool> flow)
    {
        Assert.True(flow.IsCompleted);
        return flow.GetAwaiter().GetResult();
    }

    private void OpenChest()
    {
        _game.Tap("ChestAnimator");
        _game.Tap("CollectButton");
        Rest();
    }

    /// <summary>
    /// Lets four seconds pass so that flows and animations can finish. The errors are joined into
    /// one string so that a failure prints their text.
    /// </summary>
    private void Rest()
    {
        _game.Game.Advance(4);
        Assert.Null(LoadingScreen.Instance);
        Assert.Equal("", string.Join('\n', _game.Errors));
    }
}
