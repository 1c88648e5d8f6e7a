/*
 * Opens the game's offers in a headless app, clicks their buttons and compares the player's gems,
 * items and offer state before and after. The constructor builds a sample game with a desktop
 * store whose answers come from Ask, which reads the fields _answer and _hold, so a test sets
 * these before it buys. Open and OpenHardRival start a dialog and return its unfinished task;
 * Press and Tap click, and CloseCelebration clears the reward screens, after which the task shows
 * whether the offer has ended. Nothing moves unless RunFor lets time pass.
 */
using Studio.Engine;
using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>Each offer sells what it shows, once, and ends when it should.</summary>
public sealed class OffersTest : IDisposable
{
    private readonly EngineApp _app = new(new HeadlessHost(108, 192)) { Random = new Random(1) };
    private readonly SampleGame _game;
    /// <summary>
    /// What the store reports for each purchase; null stands for a player who leaves without
    /// paying.
    /// </summary>
    private StoreAnswer? _answer = StoreAnswer.Pays;
    /// <summary>
    /// While set, keeps a purchase open in the store until the test completes it; null lets
    /// purchases through at once.
    /// </summary>
    private TaskCompletionSource? _hold;

    public OffersTest()
    {
        _app.Layouts.Types.Add(typeof(MainGame).Assembly);
        _game = new SampleGame(_app);
        // The order counts: the store must be in place before the purchase manager is initialised,
        // and the lobby opens last, when the services it shows are ready.
        _app.Do(() =>
        {
            GameState.Player.PlayerStats = new() { GamesPlayed = 20 };
            GameApp.Current.Store = new DesktopStore { Ask = Ask };
            ServiceLocator.IapManager = new AndroidIAPManager();
            ServiceLocator.IapManager.Init().WrapErrors();
            ServiceLocator.LTO = new();
            ServiceLocator.ProgressiveIap = new();
            SampleGame.OpenLobby();
        });
        _app.RunFor(1);
    }

    private static Player Player => GameState.Player;

    /// <summary>
    /// Gems are the resource that the code calls coins, which is also what SetGems grants.
    /// </summary>
    private static int Gems => Player.GetCoins(GameTime.Now);

    private static int Undos => Player.GetResourceValue(KnownETs.ResourceUndoPowerUp, GameTime.Now, includeExpiring: true);

    public void Dispose()
    {
        _game.Dispose();
        _app.Dispose();
    }

    [Theory]
    [InlineData("e_lto_first", 300)]
    [InlineData("e_lto_winter", 800)]
    [InlineData("e_iap_starter_bundle", 700)]
    [InlineData("e_iap_starter_bundle_099", 150)]
    [InlineData("e_iap_low_gems_bundle", 300)]
    [InlineData("special", 1600)]
    public void TwoTapsBuyOnce(string offer, int expected)
    {
        int gems = Gems;
        var bought = Open(offer);
        // The second tap must not buy again, so each expected amount is that of a single purchase.
        Tap(times: 2);
        CloseCelebration();

        Assert.Equal(gems + expected, Gems);
        Assert.True(bought.IsCompletedSuccessfully);
        Assert.False(ServiceLocator.UI.IsDialogOpen);
        Assert.DoesNotContain(Player.LtoState.Values, LTOManager.IsActive);
        Assert.Empty(_app.Log.Errors);
    }

    [Fact]
    public void WhoDeclinesKeepsTheOfferOpen()
    {
        _answer = null;
        int gems = Gems;
        var bought = Open("e_lto_first");
        Tap();
        Assert.False(bought.IsCompleted);
        Assert.Equal((gems, true), (Gems, ServiceLocator.LTO.IsLtoActive(Find("e_lto_first"))));
    }

    [Fact]
    public void AnOfferThatEndsWhileItIsPaidIsStillGivenAndGoesAfterwards()
    {
        int gems = Gems;
        // Holds the purchase open while the clock moves three days, well beyond the one day that
        // Open gives an offer. The dialog has to wait for the store, and the 300 gems are still
        // due once the hold is released.
        _hold = new();
        var bought = Open("e_lto_first");
        Tap();
        _app.Do(() => ServiceLocator.Time.SetTimeOffset(TimeSpan.FromDays(3)));
        _app.RunFor(1);
        Assert.False(bought.IsCompleted);
        _hold.SetResult();
        _app.RunFor(2);
        CloseCelebration();
        Assert.Equal((gems + 300, true), (Gems, bought.IsCompleted));
    }

    /// <summary>Who has paid before is asked for money, who has gems for gems, and all others for a video.</summary>
    [Theory]
    [InlineData(99, 500, "IapButton", 580, 4)]
    [InlineData(0, 40, "GemsButton", 0, 3)]
    [InlineData(0, 39, "VideoButton", 39, 1)]
    public void TwoTapsBringHelpAgainstAHardRivalOnce(int spent, int gems, string button, int gemsLeft, int undos)
    {
        // Past spending selects the first row: its purchase adds 80 gems to the 500 and brings 4
        // undos. Without it, 40 gems just cover the price and leave 0, while 39 are one too few,
        // so the video is offered and the gems stay untouched.
        Player.LifetimeSpendCents = spent;
        SetGems(gems);
        int before = Undos;
        var taken = OpenHardRival();
        Press(button, times: 2);
        _app.RunFor(10);
        Scene<VideoAdvertDialog>().ToList().ForEach(video => _app.Do(video.OnEscapePressed));
        _app.RunFor(3);
        CloseCelebration();

        Assert.Equal((gemsLeft, before + undos), (Gems, Undos));
        Assert.True(taken is { IsCompletedSuccessfully: true, Result: true });
        Assert.Empty(_app.Log.Errors);
    }

    [Fact]
    public void WhoseGemsAreGoneMeanwhileFindsTheShopAndPaysNothing()
    {
        SetGems(40);
        var taken = OpenHardRival();
        // The dialog was opened with exactly enough gems; taking one away leaves its gem button
        // visible but no longer affordable, so the press has to lead to the shop with the offer
        // still undecided.
        SetGems(39);
        Press("GemsButton");
        _app.RunFor(2);
        Assert.Single(Scene<ShopDialog>(), shop => shop.Parameters is not null);
        Assert.Equal((39, false), (Gems, taken.IsCompleted));
    }

    [Fact]
    public void WithoutAnOfferNothingOpens()
    {
        SetGems(0);
        ServiceLocator.Ads.HasVideos = false;
        var taken = OpenHardRival();
        Assert.True(taken is { IsCompletedSuccessfully: true, Result: false });
        Assert.False(ServiceLocator.UI.IsDialogOpen);
    }

    [Fact]
    public void OfThreeBagsEachIsSoldOnceAndTheLastEndsTheOffer()
    {
        int gems = Gems;
        foreach (int left in new[] { 3, 2, 1 })
        {
            // Opened anew for each bag. Open keeps existing offer state, so bags already bought
            // stay sold and the number of usable buttons falls from 3 to 1.
            Open("e_lto_three");
            var buttons = Scene<LTOBundleItem>().Select(bag => bag.PurchaseButton).Where(button => button.IsInteractable).ToList();
            Assert.Equal(left, buttons.Count);
            _app.Do(buttons[0].SimulateClick);
            _app.RunFor(3);
            CloseCelebration();
        }

        Assert.Equal(gems + 150 + 450 + 900, Gems);
        Assert.False(ServiceLocator.LTO.IsLtoActive(Find("e_lto_three")));
    }

    [Fact]
    public void TheLadderIsClimbedStepByStep()
    {
        int gems = Gems;
        var closed = _app.Do(() =>
        {
            // Starts at step 5 with an end far in the future, so that the ladder can't expire
            // during the test.
            Player.ProgressiveIapState = new() { Index = 5, EndsAt = new() { Seconds = DateTimeOffset.UtcNow.AddYears(9).ToUnixTimeSeconds() } };
            return ProgressiveIAPDialog.Display(auto: false);
        });
        // The totals are cumulative: the three steps give 320, 25 and 520 gems. A claimed step
        // leaves the list, so the next one is always in row 0, and after the third the dialog
        // closes with the index at 8.
        foreach (int expected in new[] { 320, 320 + 25, 320 + 25 + 520 })
        {
            _app.RunFor(2);
            _app.Do(Scene<ProgressiveIAPDialog>().Single().Rows[0].ClaimButton.SimulateClick);
            _app.RunFor(5);
            Assert.Equal(gems + expected, Gems);
        }

        Assert.True(closed.IsCompleted);
        Assert.Equal(8, Player.ProgressiveIapState.Index);
    }

    [Fact]
    public void BeforeMatchesASpecialOfferComesEveryThirdTimeUntilThePlayerHasBought()
    {
        // Makes six attempts in sequence, closing the dialog after each one that shows it, so that
        // every attempt starts with a free screen and its task can finish.
        bool[] shown = [.. Enumerable.Range(0, 6).Select(_ =>
        {
            var offered = _app.Do(IapOfferDialog.TryDisplayAtMatchStart);
            _app.RunFor(1);
            bool isOpen = ServiceLocator.UI.IsDialogOpen;
            Scene<IapOfferDialog>().ToList().ForEach(dialog => _app.Do(dialog.OnEscapePressed));
            _app.RunFor(1);
            Assert.True(offered.IsCompleted);
            return isOpen;
        })];
        Assert.Equal([false, false, true, false, false, true], shown);
        Player.LifetimeSpendCents = 99;
        Assert.False(Feature.IsUnlocked(KnownETs.FeatureIapOffers));
    }

    [Theory]
    [InlineData("VipButton", typeof(SubscriptionSignupMultiDialog))]
    [InlineData("Ladder", typeof(ProgressiveIAPDialog))]
    [InlineData("OfferButton", typeof(LTOPromptDialog))]
    public void TheHomeScreenLeadsToWhatIsForSale(string button, Type dialog)
    {
        _app.Do(() =>
        {
            ServiceLocator.LTO.Init();
            Player.Experiments!.ReceiveRemoteConfig(new Dictionary<string, string>());
        });
        _app.RunFor(3);
        // Takes the first visible part of that name, since a hidden one may bear the same name.
        _app.Do(_app.Scene.Roots.SelectMany(root => root.Subtree(false)).First(part => part.Name == button && part.ActiveInHierarchy).GetComponent<Button>()!.SimulateClick);
        _app.RunFor(2);
        Assert.Contains(Scene<BaseDialog>(), dialog.IsInstanceOfType);
        Assert.Empty(_app.Log.Errors);
    }

    /// <summary>
    /// The true discounts are about 60.1, 0 and 62.5 percent; the last shows that a value halfway
    /// between two steps becomes 60, not 65.
    /// </summary>
    [Theory]
    [InlineData(199, 499, 60)]
    [InlineData(299, 299, 0)]
    [InlineData(75, 200, 60)]
    public void ADiscountIsAMultipleOfFive(int price, int normal, int percent) =>
        Assert.Equal(percent, LTOBundleItem.GetPercentOff(new() { MsrpPennies = price }, new() { MsrpPennies = normal }));

    private static int Find(string name) => Player.GetEntityTemplateByNameThisIsExpensive(name)!.EntityTemplateId;

    /// <summary>
    /// Reports the result without calling pay. The answer is read only after the hold ends, so a
    /// test may still change it in the meantime.
    /// </summary>
    private async Task<StoreAnswer?> Ask(StoreProduct product, StorePrice price, Func<StoreAnswer> pay)
    {
        await (_hold?.Task ?? Task.CompletedTask);
        return _answer;
    }

    /// <summary>
    /// Picks the dialog by the offer's name. Time-limited offers need an entry in the player's
    /// state, which is added with one day to run only if missing, so that earlier purchases aren't
    /// forgotten. The task is returned unawaited because it ends only when the dialog does.
    /// </summary>
    private Task<bool> Open(string offer)
    {
        var open = _app.Do(async () =>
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

            if (!Player.LtoState.ContainsKey(etid))
            {
                Player.LtoState[etid] = new() { EntityTemplateId = etid, ExpiresOn = new() { Seconds = new DateTimeOffset(GameTime.Now.AddDays(1)).ToUnixTimeSeconds() } };
            }

            return await LTOPromptDialog.Display(etid);
        });
        _app.RunFor(2);
        return open;
    }

    private IEnumerable<T> Scene<T>()
        where T : Component =>
        _app.Scene.Roots.SelectMany(root => root.GetComponentsInChildren<T>());

    private void Tap(int times = 1)
    {
        Press("BuyButton", times);
        _app.RunFor(3);
    }

    private void Press(string name, int times = 1)
    {
        // Single makes the test fail if the name is missing or ambiguous. The button is looked up
        // once, so repeated clicks reach the same object even if the first has already changed the
        // screen.
        var button = _app.Scene.Roots.SelectMany(root => root.Subtree(false)).Single(part => part.Name == name).GetComponent<Button>()!;
        for (int i = 0; i < times; i++)
        {
            _app.Do(button.SimulateClick);
        }
    }

    /// <summary>
    /// Grants the difference to the current amount, which is negative when gems are to be taken:
    /// from 40 to 39 it grants -1.
    /// </summary>
    private void SetGems(int gems) =>
        _app.Do(() => Player.GrantResource(KnownETs.Coins, gems - Gems, GameTime.Now, new GrantContext(GrantContextType.Admin)));

    /// <summary>
    /// Needs a real local bot match, as the offer refers to one. The task may already be complete
    /// with false if nothing can be offered.
    /// </summary>
    private Task<bool> OpenHardRival()
    {
        var open = _app.Do(async () =>
        {
            (ServiceLocator.FeatureHardBotManager = new()).Init();
            string match = (await ServiceLocator.Zomper.CreateLocalMatch(LocalMatchType.Bot, "", 0, -1, "ninja", "Kim", 0, "classic"))!;
            return await HardBotOfferDialog.Display(veryHard: true, match);
        });
        _app.RunFor(2);
        return open;
    }

    private void CloseCelebration()
    {
        _app.RunFor(2);
        // The dialogs are copied to a list first, because closing one changes the scene being
        // searched. If none is open, nothing happens.
        Scene<IAPCelebrationDialog>().ToList().ForEach(dialog => _app.Do(dialog.OnEscapePressed));
        Scene<SingleRewardCelebrationDialog>().ToList().ForEach(dialog => _app.Do(dialog.OnEscapePressed));
        _app.RunFor(3);
    }
}
