/*
 * Buys, declines and closes the various offers through their real dialogs, with a simulated store
 * underneath. The constructor prepares a player with 20 games and opens the lobby; Ask then
 * decides for each payment whether and when it goes through, guided by _answer and _hold. The Open
 * helpers return the task of the dialog without awaiting it, so a test can tap buttons and check
 * whether the offer is still open. Gems and Undos read the live balance, which is why tests store
 * the old value first.
 */
using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>Each offer sells exactly what it shows, only once, and expires on time.</summary>
public sealed class OffersTest : IDisposable
{
    private readonly ScreenGame _game = new();
    /// <summary>
    /// Null means that the player declines, in which case Ask returns without paying.
    /// </summary>
    private StoreAnswer? _answer = StoreAnswer.Pays;
    /// <summary>
    /// While set and unfinished, this keeps a payment pending. It must be assigned before the buy
    /// button is tapped, since Ask reads it at that point.
    /// </summary>
    private TaskCompletionSource? _hold;

    public OffersTest()
    {
        _game.Do(() =>
        {
            GameState.Player.PlayerStats = new() { GamesPlayed = 20 };
            // The store calls Ask for its payments, so the fields above can be changed by a test
            // until the moment of purchase.
            GameApp.Current.Store = new DesktopStore { Ask = Ask };
            ServiceLocator.IapManager = new AndroidIAPManager();
            ServiceLocator.IapManager.Init().WrapErrors();
            SampleGame.AddFeatureBar();
            SampleGame.OpenLobby();
        });
        _game.Run(1);
    }

    private static Player Player => GameState.Player;

    private static int Gems => Player.GetGems(GameTime.Now);

    private static int Undos => Player.GetResourceValue(KnownETs.ResourceUndoPowerUp, GameTime.Now, includeExpiring: true);

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The number is the gems of a single purchase. Because the balance must rise by exactly that
    /// much, a second purchase from the second tap would fail the test.
    /// </summary>
    [Theory]
    [InlineData("e_lto_first", 300)]
    [InlineData("e_lto_winter", 800)]
    [InlineData("e_iap_starter_bundle", 700)]
    [InlineData("e_iap_starter_bundle_099", 150)]
    [InlineData("e_iap_low_gems_bundle", 300)]
    [InlineData("special", 1600)]
    public void Double_tapping_the_buy_button_purchases_an_offer_once(string offer, int expected)
    {
        int gems = Gems;
        var bought = Open(offer);
        Tap(times: 2);
        CloseCelebration();

        Assert.Equal(gems + expected, Gems);
        Assert.True(bought.IsCompletedSuccessfully);
        Assert.False(ServiceLocator.UI.IsDialogOpen);
        Assert.DoesNotContain(Player.LtoState.Values, LTOManager.IsActive);
        Assert.Empty(_game.Errors);
    }

    /// <summary>The claimed value of the offer includes its ad-free days, which are worthless to a player who never sees adverts.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_double_value_label_is_hidden_from_permanently_ad_free_players(bool isRid)
    {
        if (isRid)
        {
            // An ad-free period of 5000 days counts as permanent here. It is set before the offer
            // opens, so the dialog is built for such a player.
            Player.AdFreeDate = Google.Protobuf.WellKnownTypes.Timestamp.FromDateTime(GameTime.Now.AddDays(5000));
        }

        Open("e_lto_winter");
        Assert.Equal(!isRid, _game.Find<LTOPromptDialog>().DiscountTextLabel!.SceneObject.ActiveInHierarchy);
    }

    [Fact]
    public void An_offer_stays_open_when_the_player_declines_to_pay()
    {
        // The payment ends without a purchase, so the dialog task stays pending, the gems are
        // unchanged and the offer remains active.
        _answer = null;
        int gems = Gems;
        var bought = Open("e_lto_first");
        Tap();
        Assert.False(bought.IsCompleted);
        Assert.Equal((gems, true), (Gems, ServiceLocator.LTO.IsLtoActive(Find("e_lto_first"))));
    }

    [Fact]
    public void An_offer_that_expires_during_payment_is_still_granted_and_then_closes()
    {
        int gems = Gems;
        _hold = new();
        var bought = Open("e_lto_first");
        Tap();
        // Three days exceed the one day that Open gives an offer without a state, so the offer
        // runs out while Ask is still waiting for _hold.
        _game.Do(() => ServiceLocator.Time.SetTimeOffset(TimeSpan.FromDays(3)));
        _game.Run(1);
        // The dialog must outlive the expired offer for as long as the payment is undecided.
        Assert.False(bought.IsCompleted);
        // Releases the payment, which then grants the 300 gems and lets the dialog close.
        _hold.SetResult();
        _game.Run(2);
        CloseCelebration();
        Assert.Equal((gems + 300, true), (Gems, bought.IsCompleted));
    }

    /// <summary>
    /// Players who have paid before are offered a purchase, players with enough gems can pay with them, and all others can watch a video.
    /// </summary>
    [Theory]
    [InlineData(99, 500, "IapButton", 580, 4)]
    [InlineData(0, 40, "GemsButton", 0, 3)]
    [InlineData(0, 39, "VideoButton", 39, 1)]
    public void Double_tapping_the_hard_opponent_offer_grants_it_once(int spent, int gems, string button, int gemsLeft, int undos)
    {
        // Spending and balance must be set before the offer opens, as they select its button. With
        // 99 cents spent, the purchase adds 80 gems and 4 undos. A player who never paid gives 40
        // gems for 3 undos, or with 39 gems watches a video for 1 undo and keeps the gems.
        Player.LifetimeSpendCents = spent;
        SetGems(gems);
        int before = Undos;
        var taken = OpenHardRival();
        _game.Tap(button, times: 2);
        _game.Run(10);
        // The list is copied first because closing a dialog changes what is open. In the rows
        // without a video it is empty and nothing happens.
        _game.FindAll<VideoAdvertDialog>().ToList().ForEach(video => _game.Do(video.OnEscapePressed));
        _game.Run(3);
        CloseCelebration();

        Assert.Equal((gemsLeft, before + undos), (Gems, Undos));
        Assert.True(taken is { IsCompletedSuccessfully: true, Result: true });
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void The_shop_opens_without_charge_when_the_player_can_no_longer_afford_an_offer()
    {
        SetGems(40);
        var taken = OpenHardRival();
        // The offer is already open with its gem button, so taking one gem away now makes the
        // price of 40 unaffordable at the time of the tap.
        SetGems(39);
        _game.Tap("GemsButton");
        _game.Run(2);
        Assert.Single(_game.FindAll<ShopDialog>(), shop => shop.Parameters is not null);
        // The offer behind the shop is still unanswered, so its task must not have completed.
        Assert.Equal((39, false), (Gems, taken.IsCompleted));
    }

    [Fact]
    public void The_hard_opponent_offer_does_not_open_without_gems_or_a_video()
    {
        SetGems(0);
        // Without buyers there is no video to fall back on, so the offer returns false at once
        // instead of showing a dialog with nothing to choose.
        DesktopAdNetwork.Current.HasBuyers = false;
        var taken = OpenHardRival();
        Assert.True(taken is { IsCompletedSuccessfully: true, Result: false });
        Assert.False(ServiceLocator.UI.IsDialogOpen);
    }

    [Fact]
    public void The_same_offer_is_never_shown_automatically_twice_in_a_row()
    {
        List<int> shown = [];
        for (int i = 0; i < 8; i++)
        {
            var closed = _game.Do(ServiceLocator.ForcedOfferManager.DisplayOffer);
            _game.Run(2);
            // The dialog on top tells which product was chosen, and it has to be read before the
            // back button closes it.
            shown.Add(((ForcedOfferDialogParams)_game.Top!.BaseParameters).ForcedOffer.IapEtid);
            _game.PressBack();
            _game.Run(1);
            Assert.True(closed.IsCompletedSuccessfully);
        }

        // Pairs each offer with its successor, so the eight displays give seven comparisons. The
        // count of four also makes sure that the choice does not merely alternate between two
        // offers.
        Assert.DoesNotContain(shown.Zip(shown.Skip(1)), pair => pair.First == pair.Second);
        Assert.Equal(4, shown.Distinct().Count());
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Each_of_the_three_bags_can_be_bought_once_and_the_last_one_ends_the_offer()
    {
        int gems = Gems;
        // Each round reopens the offer and expects one fewer button that can be pressed. Clicking
        // the first of those buys the bags in turn, for 150, 450 and 900 gems.
        foreach (int left in new[] { 3, 2, 1 })
        {
            Open("e_lto_three");
            var buttons = _game.FindAll<LTOBundleItem>().Select(bag => bag.PurchaseButton).Where(button => button.IsInteractable).ToList();
            Assert.Equal(left, buttons.Count);
            _game.Do(buttons[0].SimulateClick);
            _game.Run(3);
            CloseCelebration();
        }

        Assert.Equal(gems + 150 + 450 + 900, Gems);
        // The offer has not run out of time, so it is the third purchase that ends it.
        Assert.False(ServiceLocator.LTO.IsLtoActive(Find("e_lto_three")));
    }

    [Fact]
    public void The_offer_ladder_grants_its_steps_one_after_another()
    {
        int gems = Gems;
        var closed = _game.Do(() =>
        {
            // Starts at step 5 with an end years ahead, so the ladder cannot expire during the
            // test.
            Player.ProgressiveIapState = new() { Index = 5, EndsAt = new() { Seconds = DateTimeOffset.UtcNow.AddYears(9).ToUnixTimeSeconds() } };
            return ProgressiveIAPDialog.Display(auto: false);
        });
        // Running totals: the three steps add 320, 25 and 520 gems, so the last one reaches 865.
        foreach (int expected in new[] { 320, 320 + 25, 320 + 25 + 520 })
        {
            _game.Run(2);
            // The dialog and its first row are looked up anew each time, because the step to claim
            // moves into that row.
            _game.Do(_game.Find<ProgressiveIAPDialog>().Rows[0].ClaimButton.SimulateClick);
            _game.Run(5);
            Assert.Equal(gems + expected, Gems);
        }

        Assert.True(closed.IsCompleted);
        // Three claimed steps move the index from 5 to 8, and the dialog closes by itself after
        // the last one.
        Assert.Equal(8, Player.ProgressiveIapState.Index);
    }

    [Fact]
    public void A_step_is_granted_even_if_the_offer_ladder_closes_during_payment()
    {
        int gems = Gems;
        _game.Do(() =>
        {
            Player.ProgressiveIapState = new() { Index = 5, EndsAt = new() { Seconds = DateTimeOffset.UtcNow.AddYears(9).ToUnixTimeSeconds() } };
            ProgressiveIAPDialog.Display(auto: false).WrapErrors();
        });
        _game.Run(2);
        // The click and the closing happen in one call, without running the game in between, so
        // the dialog is gone before the payment can finish.
        _game.Do(() =>
        {
            _game.Find<ProgressiveIAPDialog>().Rows[0].ClaimButton.SimulateClick();
            ServiceLocator.UI.CloseOpenDialogs();
        });
        _game.Run(5);
        Assert.Equal(gems + 320, Gems);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Only_players_who_have_never_paid_see_a_special_offer_every_third_match()
    {
        // The lambda has side effects, and filling the array runs it once for each of the six
        // matches, in order.
        bool[] shown = [.. Enumerable.Range(0, 6).Select(_ =>
        {
            _game.Do(IapOfferDialog.CountMatchStart).WrapErrors();
            bool isDue = _game.Do(() => IapOfferDialog.IsDue);
            if (isDue)
            {
                // Showing the offer is part of the rhythm being tested: after the third match it
                // must not be due again until the sixth.
                _game.Do(() => IapOfferDialog.DisplayAtHome("test")).WrapErrors();
                _game.Run(1);
                _game.Do(_game.Find<IapOfferDialog>().OnEscapePressed);
                _game.Run(1);
            }

            return isDue;
        })];
        Assert.Equal([false, false, true, false, false, true], shown);
        // A single payment is enough to lock the feature.
        Player.LifetimeSpendCents = 99;
        Assert.False(Feature.IsUnlocked(KnownETs.FeatureIapOffers));
    }

    [Theory]
    [InlineData("VipButton", typeof(SubscriptionSignupMultiDialog))]
    [InlineData("Ladder", typeof(ProgressiveIAPDialog))]
    [InlineData("OfferButton", typeof(LTOPromptDialog))]
    public void Home_screen_buttons_open_the_matching_offers(string button, Type dialog)
    {
        _game.Do(() =>
        {
            // The offers and the experiment configuration are set up before the game runs on, so
            // the home screen has time to show the buttons that get tapped.
            ServiceLocator.LTO.Init();
            Player.Experiments!.ReceiveRemoteConfig(new Dictionary<string, string>());
            if (button == "OfferButton")
            {
                // Skip the free steps at the start of the ladder.
                Player.ProgressiveIapState = new(ServiceLocator.ProgressiveIap.GetState(null)) { Index = 2 };
            }
        });
        _game.Run(3);
        _game.Tap(button);
        _game.Run(2);
        Assert.Contains(_game.FindAll<BaseDialog>(), dialog.IsInstanceOfType);
        Assert.Empty(_game.Errors);
    }

    /// <summary>
    /// A price of 199 instead of 499 saves 60.1 percent and shows 60. For 75 instead of 200 the
    /// saving is 62.5, halfway between two multiples, and the lower one is used. Equal prices give
    /// 0.
    /// </summary>
    [Theory]
    [InlineData(199, 499, 60)]
    [InlineData(299, 299, 0)]
    [InlineData(75, 200, 60)]
    public void Discount_percentages_are_rounded_to_multiples_of_five(int price, int normal, int percent) =>
        Assert.Equal(percent, LTOBundleItem.GetPercentOff(new() { MsrpPennies = price }, new() { MsrpPennies = normal }));

    /// <summary>
    /// An unknown name ends in a null reference, so a renamed offer fails its test right away.
    /// </summary>
    private static int Find(string name) => Player.GetEntityTemplateByNameThisIsExpensive(name)!.EntityTemplateId;

    private async Task Ask(StoreProduct product, StorePrice price, Func<StoreAnswer> pay)
    {
        // Without a hold this continues at once. The answer is read after the wait, so a test may
        // still change it while the payment is pending.
        await (_hold?.Task ?? Task.CompletedTask);
        if (_answer is { } answer)
        {
            ((DesktopStore)GameApp.Current.Store).Answer = answer;
            pay();
        }
    }

    /// <summary>
    /// Chooses the dialog from the name: "special" has its own, names starting with e_lto use the
    /// limited-time prompt, and the rest go to the starter bundle if they contain "starter" or else
    /// to the low gems dialog. The returned task completes when the dialog has closed.
    /// </summary>
    private Task<bool> Open(string offer)
    {
        var open = _game.Do(async () =>
        {
            if (offer == "special")
            {
                return await IapOfferDialog.Display(4, "test");
            }

            int etid = Find(offer);
            if (!offer.StartsWith("e_lto", StringComparison.Ordinal))
            {
                return await (offer.Contains("starter", StringComparison.Ordinal) ? StarterBundlePromptDialog.Display(etid) : LowGemsDialog.Display(etid));
            }

            // An offer without a state gets one that expires in a day. An existing state is left
            // alone, so reopening the offer with the three bags does not reset it.
            if (!Player.LtoState.ContainsKey(etid))
            {
                Player.LtoState[etid] = new() { EntityTemplateId = etid, ExpiresOn = new() { Seconds = new DateTimeOffset(GameTime.Now.AddDays(1)).ToUnixTimeSeconds() } };
            }

            return await LTOPromptDialog.Display(etid);
        });
        _game.Run(2);
        return open;
    }

    private void Tap(int times = 1)
    {
        _game.Tap("BuyButton", times);
        _game.Run(3);
    }

    /// <summary>
    /// Grants the difference, which is negative when the balance has to fall: going from 40 to 39
    /// grants -1.
    /// </summary>
    private void SetGems(int gems) =>
        _game.Do(() => Player.GrantResource(KnownETs.Gems, gems - Gems, GameTime.Now, new GrantContext(GrantContextType.Admin)));

    /// <summary>
    /// The offer belongs to a bot match, so one is started first and its id is passed on. The
    /// result is true if the player took the offer and false if there was nothing to offer.
    /// </summary>
    private Task<bool> OpenHardRival()
    {
        var open = _game.Do(async () =>
        {
            ServiceLocator.FeatureHardBotManager.Init();
            string match = await SampleGame.BeginBotMatch("ninja", "Kim");
            return await HardBotOfferDialog.Display(veryHard: true, match);
        });
        _game.Run(2);
        return open;
    }

    /// <summary>
    /// Runs the game before looking, since a celebration may appear a little after the purchase,
    /// and again afterwards so the offer beneath can finish closing. Single rewards are looked up
    /// after the purchase celebrations have been closed, and if neither is open nothing is pressed.
    /// </summary>
    private void CloseCelebration()
    {
        _game.Run(2);
        _game.FindAll<IAPCelebrationDialog>().ToList().ForEach(dialog => _game.Do(dialog.OnEscapePressed));
        _game.FindAll<SingleRewardCelebrationDialog>().ToList().ForEach(dialog => _game.Do(dialog.OnEscapePressed));
        _game.Run(3);
    }
}
