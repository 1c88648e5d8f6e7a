/*
 * Buys from the shop, the home screen and the ladder of offers by tapping, then compares gems and
 * power-ups with their values before. The constructor brings the game past its first match into
 * the open shop, where the tests begin. FindPrice opens the place where an item is sold and
 * returns a point to tap, the store or advert sheet is answered by its buttons, and TakeReward
 * sends away the celebration. Rest comes last, since it needs the dialogs to be closed and the
 * counters to have settled. Many taps are doubled to show that a second one neither pays nor
 * grants again.
 */
using System.Numerics;
using Studio.Engine;

namespace Studio.Game.Tests;

/// <summary>A player buys things by taps in the running game, with every possible response of the store.</summary>
public sealed class BuyingByTapsTest : IDisposable
{
    private const string Offer = "e_lto_first";
    private const string Ladder = "Ladder";

    private readonly StartedGame _game = new();

    public BuyingByTapsTest()
    {
        // The order matters: the first match and the tutorial would otherwise stand in the way of
        // the shop, and prices can only be tapped after the store has loaded.
        _game.StartFirstMatch();
        _game.Leave();
        _game.Game.Do(HomeTabContent.EndNewGameTutorial);
        _game.WaitUntil(() => ServiceLocator.IapManager.HasCompletedLoading);
        _game.Tap("GemButton");
    }

    private static int Gems => GameState.Player.GetGems(GameTime.Now);

    /// <summary>
    /// The game's store is the desktop one, whose Answer decides what happens when its pay button
    /// is tapped.
    /// </summary>
    private DesktopStore Store => (DesktopStore)_game.Game.Store;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("gems_06", StoreAnswer.Pays, 1, 8000)]
    [InlineData("gems_06", StoreAnswer.Pays, 2, 8000)]
    [InlineData("gems_06", StoreAnswer.Declines, 1, 0)]
    [InlineData("gems_06", StoreAnswer.Breaks, 1, 0)]
    [InlineData("gems_06", StoreAnswer.Defers, 1, 0)]
    [InlineData("gems_06", null, 1, 0)]
    [InlineData("ad_free_bundle", StoreAnswer.Pays, 2, 320)]
    [InlineData("ad_free_bundle", StoreAnswer.Declines, 1, 0)]
    [InlineData("ad_free_bundle", StoreAnswer.Breaks, 1, 0)]
    [InlineData(Offer, StoreAnswer.Pays, 2, 300)]
    [InlineData(Offer, StoreAnswer.Declines, 1, 0)]
    [InlineData(Offer, StoreAnswer.Breaks, 1, 0)]
    [InlineData(Ladder, StoreAnswer.Pays, 2, 150)]
    [InlineData(Ladder, StoreAnswer.Declines, 1, 0)]
    [InlineData(Ladder, StoreAnswer.Breaks, 1, 0)]
    public void Only_paid_purchases_are_granted_and_repeated_taps_do_not_duplicate_them(string what, StoreAnswer? answer, int taps, int bought)
    {
        var price = FindPrice(what);
        int before = Gems;
        // Set before the price is tapped. A null answer means that the player closes the sheet by
        // tapping beside it, so the value used here does not matter then.
        Store.Answer = answer ?? StoreAnswer.Pays;
        _game.TapAt(price, taps);
        // With two taps, both the price and the pay button are hit twice, yet "gems_06" must add
        // 8000 and not 16000.
        _game.Tap(answer is null ? "Curtain" : "StorePayButton", taps);
        if (answer is null)
        {
            _game.Tap("OkButton");
        }
        else if (answer != StoreAnswer.Pays)
        {
            _game.Tap("StoreOkButton");
        }
        else if (what != Ladder)
        {
            TakeReward();
        }

        _game.Game.Advance(4);
        Assert.Equal(before + bought, Gems);
        if (what == Ladder || (what == Offer && bought == 0))
        {
            // The dialog stays open, because it offers more items or the same one again.
            _game.Tap("CloseButton");
        }

        Rest();
        // The visible counter must agree with the real balance, including the separators of
        // thousands, once the reward has arrived at it.
        Assert.Equal(Gems.ToString("N0"), Purse.CurrencyLabel.Text);
    }

    [Fact]
    public void A_paid_purchase_is_granted_even_if_the_game_is_killed_right_after_the_payment()
    {
        var price = FindPrice("gems_06");
        int before = Gems;
        _game.TapAt(price);
        _game.Tap("StorePayButton");
        // Waits for the moment when the store has taken the payment, and kills the game there. The
        // gems therefore have to be granted by the next start.
        _game.WaitUntil(() => Find<StoreSheet>().State.State == "paid");
        _game.Kill();
        _game.Start();
        _game.WaitUntil(() => GameState.LoadComplete && Gems == before + 8000);
    }

    [Fact]
    public void Power_ups_cost_gems_and_players_with_too_few_can_buy_more()
    {
        int undos = Undos;
        int before = Gems;
        LookAt(ShopManager.ShopTabPowerups);
        _game.Tap("NormalPurchaseButton", times: 2);
        TakeReward();
        Rest();
        // One pack gives 5 undos for 85 gems, so the second tap must not have bought another.
        Assert.Equal((undos + 5, before - 85), (Undos, Gems));

        // Granting the negative balance brings the gems to exactly 0, so that the power-up cannot
        // be paid for.
        _game.Game.Do(() => GrantResourceCommand.Create(KnownETs.Gems, -Gems, "test", null).Enqueue());
        _game.WaitUntil(() => Gems == 0);
        Rest();
        LookAt(ShopManager.ShopTabPowerups);
        _game.Tap("NormalPurchaseButtonGray");
        _game.Tap("BuyButton");
        _game.Tap("StorePayButton");
        TakeReward();
        Rest();
        // The player has bought gems here, not the power-up, so the undos stay as they were after
        // the first purchase.
        Assert.Equal(undos + 5, Undos);
        Assert.True(Gems > 0);
    }

    [Theory]
    [InlineData(true, "RewardButton")]
    [InlineData(true, "SkipButton")]
    [InlineData(false, "OkButton")]
    public void Free_gems_are_granted_only_after_a_whole_video(bool hasVideos, string end)
    {
        int before = Gems;
        // Without buyers there is no video to show, and the player gets a message with an OK
        // button instead.
        DesktopAdNetwork.Current.HasBuyers = hasVideos;
        _game.Tap("FreeButton", times: 2);
        _game.Tap(end);
        bool isEarned = end == "RewardButton";
        if (isEarned)
        {
            TakeReward();
        }

        Rest();
        Assert.Equal(isEarned, Gems > before);
        // The free gems are used up only when they were granted. After a skipped or missing video
        // they can still be taken.
        Assert.Equal(isEarned, !ShopFreeGemView.IsReady);
    }

    [Theory]
    [InlineData("RvChestButton", "RewardButton", 5, 0)]
    [InlineData("RvChestButton", "SkipButton", 0, 0)]
    [InlineData("PaidChestButton", "", -60, 3)]
    public void A_chest_can_be_opened_by_watching_a_video_or_paying_gems(string chest, string end, int gems, int leastUndos)
    {
        int before = Gems;
        int undos = Undos;
        DesktopAdNetwork.Current.HasBuyers = true;
        _game.Tap(chest, times: 2);
        if (end.Length > 0)
        {
            _game.Tap(end);
        }

        // An opened chest shows its contents until they are collected, whichever way it was paid
        // for. A skipped video opens none.
        if (end != "SkipButton")
        {
            _game.Tap("CollectButton");
        }

        Rest();
        Assert.Equal(before + gems, Gems);
        // The contents vary, so only a range is checked: 3 to 9 undos for the paid chest. For the
        // video chest both ends are 0, so the undos must not change.
        Assert.InRange(Undos - undos, leastUndos, leastUndos * 3);

        if (end == "RewardButton")
        {
            // The chest isn't available again yet, so tapping its card does nothing.
            _game.TapAt(MiddleOf(Find<ShopChestsView>().RvChestTypeSwitch.Transform));
            Rest();
            Assert.Equal(before + gems, Gems);
        }
    }

    [Fact]
    public void Tapping_several_shop_buttons_together_triggers_only_one()
    {
        int before = Gems;
        _game.TapTogether("FreeButton", "RvChestButton", "PaidChestButton");
        _game.Tap("RewardButton");
        TakeReward();
        Rest();
        // The paid chest would take 60 gems, so a balance above the old one rules it out. The
        // upper end leaves no room for several rewards.
        Assert.InRange(Gems, before + 1, before + 10);
    }

    [Fact]
    public void A_bundle_grants_all_of_its_contents()
    {
        int before = Gems;
        int undos = Undos;
        _game.TapAt(FindPrice("ad_free_bundle"), times: 2);
        _game.Tap("StorePayButton");
        TakeReward();
        Rest();
        Assert.Equal((before + 320, undos + 10), (Gems, Undos));
        // The tolerance of 0.01 days is about 14 minutes, enough for the time that passes while
        // the test runs.
        Assert.Equal(7, (GameState.Player.AdFreeDate.ToDateTime() - GameTime.Now).TotalDays, 0.01);
    }

    [Fact]
    public void A_promo_code_can_be_redeemed_only_once()
    {
        int before = Gems;
        _game.Game.Do(() => PromotionCodeEntryDialog.Display().WrapErrors());
        // The space in front and the small letters are deliberate: the code is accepted in this
        // form, and "HELLO" below must count as the same one.
        _game.Type("InputField", " hello");
        _game.Tap("SubmitButton", times: 2);
        TakeReward();
        Rest();
        Assert.Equal(before + 25, Gems);

        _game.Game.Do(() => PromotionCodeEntryDialog.Display().WrapErrors());
        _game.Type("InputField", "HELLO");
        _game.Tap("SubmitButton");
        // The refusal is recognized by its translated text in the dialog. The dialog stays open
        // after it and has to be closed by hand.
        _game.WaitUntil(() => Engine.Scene.Roots.SelectMany(root => root.GetComponentsInChildren<PromotionCodeEntryDialog>())
            .Any(dialog => dialog.ErrorLabel.Text == Loc.alize("promo_code_error_5005")));
        _game.Tap("CloseButton");
        Rest();
        Assert.Equal(before + 25, Gems);
    }

    private void LookAt(string shelf)
    {
        // Roots without a shop give null, which OfType drops. The shop in the last root is used.
        // The wait afterwards lets the scrolling end, because positions read earlier would be
        // wrong when tapped.
        _game.Game.Do(() => Engine.Scene.Roots.Select(root => root.GetComponentInChildren<ShopDialog>()).OfType<ShopDialog>().Last().ScrollTo(shelf));
        _game.Game.Advance(1);
    }

    /// <summary>Opens the place where an item is sold, and returns the position of its price.</summary>
    private Vector2 FindPrice(string what)
    {
        if (what is not (Offer or Ladder))
        {
            LookAt(what.StartsWith("gems", StringComparison.Ordinal) ? ShopManager.ShopTabIap : "bundles");
            return PlaceOf(what);
        }

        _game.Game.Do(() =>
        {
            // The ladder of offers is available on Tuesdays. Both offers require a number of matches.
            ServiceLocator.Time.SetTimeOffset(TimeSpan.FromDays((DayOfWeek.Tuesday - GameTime.Now.DayOfWeek + 7) % 7));
            GameState.Player.PlayerStats.GamesPlayed = 20;
        });
        _game.Tap("HomeTabButton");

        // The first two steps of the ladder are a gift and a video. Until they are claimed, the home screen shows the ladder first.
        for (int i = 0; i < 2; i++)
        {
            _game.Finish(() => ClaimNextProgressiveIapRewardsCommand.Create(ServiceLocator.ProgressiveIap.GetState(null)).Enqueue());
        }

        if (what == Offer)
        {
            int offer = GameState.Player.GetEntityTemplateByNameThisIsExpensive(Offer)!.EntityTemplateId;
            // The offer's button appears on the home screen some time after the conditions are
            // met, so its position is read only after it exists and has come to rest.
            _game.WaitUntil(() => Find<LTOHUD>().CurrentLTOButtons.ContainsKey(offer));
            _game.Game.Advance(1);
            _game.TapAt(MiddleOf(Find<LTOHUD>().CurrentLTOButtons[offer].Transform));
            _game.Game.Advance(2);
            // Takes the last button with this name in the scene, since other views may contain one
            // too.
            return MiddleOf(Engine.Scene.Roots.SelectMany(root => root.Subtree(false)).Last(part => part.Name == "BuyButton").Transform);
        }

        // Offers that don't fit on the home screen are in the shop.
        _game.Tap("GemButton");
        _game.Game.Advance(1);
        _game.Tap("LadderRow");
        _game.Game.Advance(2);
        return MiddleOf(Find<ProgressiveIAPDialog>().Rows[0].ClaimButton.Transform);
    }

    /// <summary>Returns the middle of an item's price.</summary>
    private Vector2 PlaceOf(string itemId)
    {
        var item = Engine.Scene.Roots.SelectMany(root => root.GetComponentsInChildren<ShopItemViewBase>()).Last(view => view.Item.ItemId == itemId);
        return MiddleOf(item.IAPPurchaseButton!.Transform);
    }

    private static Vector2 MiddleOf(RectTransform part)
    {
        // Corners 0 and 2 lie opposite each other, so half their sum is the middle. For (0, 0) and
        // (10, 4) that is (5, 2).
        var corners = part.WorldCorners();
        return new Vector2(corners[0].X + corners[2].X, corners[0].Y + corners[2].Y) / 2;
    }

    /// <summary>Returns the topmost component of this type.</summary>
    private T Find<T>()
        where T : Component => Engine.Scene.Roots.SelectMany(root => root.GetComponentsInChildren<T>()).Last();

    /// <summary>Taps anywhere, which sends the reward to its counter.</summary>
    private void TakeReward()
    {
        // Single rewards and purchases have different celebrations, and either will do. The short
        // wait lets the dialog get ready for the tap.
        _game.WaitUntil(() => Engine.Scene.Roots.SelectMany(root => root.GetComponentsInChildren<BaseDialog>())
            .Any(dialog => dialog is SingleRewardCelebrationDialog or IAPCelebrationDialog));
        _game.Game.Advance(1);
        _game.TapAt(default);
    }

    private EngineApp Engine => _game.Engine;

    private static int Undos => GameState.Player.GetResourceValue(KnownETs.ResourceUndoPowerUp, GameTime.Now, includeExpiring: true);

    private static ResourceWidget Purse => ResourceWidgets.Current!.Find(KnownETs.Gems)!;

    /// <summary>Waits for a moment, and checks that no dialog is open and no errors were logged.</summary>
    private void Rest()
    {
        _game.Game.Advance(4);
        Assert.False(ServiceLocator.UI.IsDialogOpen);
        Assert.Null(LoadingScreen.Instance);
        // The errors are joined into one text, so that a failure shows what was logged and not
        // only that something was.
        Assert.Equal("", string.Join('\n', _game.Errors));
    }
}
