/*
 * Simulates visits of a player on the game's clock, without a screen, and checks how often
 * adverts, offers and reminders come up. Play spaces the visits and calls PlayMatch, and both pass
 * the prompts that InterstitialPlanner chooses to Meet, which declines them and notes kind and
 * time in _met. The tests then examine that list, apart from the one about rewarded videos, which
 * asks the planner directly. Each test has to call OpenStores before it plays.
 */
using System.Globalization;

namespace Studio.Game.Tests;

/// <summary>
/// Plays ten days of a regular player with all adverts, offers and reminders of the shipped content. docs/balance.md has the expected numbers.
/// </summary>
public sealed class PaceOfTenDaysTest : IDisposable
{
    private const int Days = 10;
    private const int MatchesPerVisit = 4;
    private const int TurnsPerMatch = 9;
    /// <summary>
    /// A match takes 9 × 25 = 225 seconds, and a visit of four matches 15 minutes. The expected
    /// pace depends on these numbers, as cooldowns run on the same clock.
    /// </summary>
    private const int SecondsPerTurn = 25;

    /// <summary>
    /// Time from the start of one visit to the start of the next, not the length of a visit. Two
    /// visits make a day.
    /// </summary>
    private static readonly TimeSpan _visit = TimeSpan.FromHours(12);
    private readonly ShippedGame _game = new();
    /// <summary>
    /// Everything that was shown, in order of time. AssertPause relies on this order.
    /// </summary>
    private readonly List<(int Etid, DateTime Time)> _met = [];
    private int _balloons;

    public PaceOfTenDaysTest()
    {
        ServiceLocator.SimulationManager.PersistenceEnabled = false;
        var served = Json.ReadObject(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "ServiceData", "remote-config.json")))!;
        // Values are passed on as text. The invariant culture keeps a number such as 0.5 from
        // becoming "0,5" on machines with another language.
        _game.Player.Experiments!.ReceivePellomarConfig(served.ToDictionary(entry => entry.Key, entry => Convert.ToString(entry.Value, CultureInfo.InvariantCulture)!));
        _game.Player.PlayerStats = new() { GamesPlayed = 50, CurrentWinStreak = 1 };
        GameState.HasVerifiedSubscriptionStatus = true;
        // In this region players aren't asked for consent, so no missing answer holds back the
        // adverts.
        _game.App.Device = new DesktopDevice(_game.App.Preferences) { Region = "US" };
        _game.App.AdNetwork = new DesktopAdNetwork { LoadSeconds = 0, HasGoodBuyers = false };
        GameState.RawAdPlatformConfiguration = _game.App.ReadText("ad_configuration")!;
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public async Task Ads_offers_and_reminders_appear_at_the_expected_pace_over_ten_days()
    {
        OpenStores();
        var begin = GameTime.Now;
        await Play();
        var adverts = _met.Where(met => met.Etid == KnownETs.InterstitialAdEtid).ToList();
        // Days are periods of 24 hours since the beginning, not calendar days. Day 0 has the
        // visits at 0 and 12 hours, so the range applies to eight matches.
        Assert.All(Enumerable.Range(0, Days), day => Assert.InRange(adverts.Count(met => (met.Time - begin).Days == day), 4, 7));

        // Adverts don't count here, because each is shown together with its announcement.
        AssertPause(_met.Where(met => met.Etid != KnownETs.InterstitialAdEtid), TimeSpan.FromSeconds(InterstitialPlanner.GlobalCoolDownSeconds));
        // Kinds with a shared cooldown hold each other back, so that about one of them appears per
        // day, whichever it is.
        var offers = _met.Where(met => TuningOf(met.Etid).SharedCooldowns.Count > 0).ToList();
        Assert.InRange(offers.Count, Days - 2, Days);
        // 0.99 days are 23 hours, 45 minutes and 36 seconds. The slack allows an offer to come a
        // few turns earlier in a visit than on the day before.
        AssertPause(offers, TimeSpan.FromDays(0.99));
        foreach (var kind in _met.GroupBy(met => met.Etid).Where(kind => kind.Key is not (KnownETs.InterstitialAdEtid or KnownETs.FeatureIttInterrupt)))
        {
            // Thirty days are longer than the whole run, so a second request for a rating would
            // fail here. Together with the check below that there is one, it must appear exactly
            // once.
            AssertPause(kind, kind.Key == KnownETs.FeatureRateApp ? TimeSpan.FromDays(30) : TuningOf(kind.Key).SharedCooldowns.Count > 0 && kind.Key != KnownETs.VipAdInterstitial ? TimeSpan.FromDays(4.99) : TimeSpan.FromDays(2.99));
        }

        Assert.Contains(_met, met => met.Etid == KnownETs.FeaturePrizeWheel);
        Assert.Contains(_met, met => met.Etid == KnownETs.FeatureRateApp);
        Assert.Contains(_met, met => met.Etid == KnownETs.FeatureIapOffers);
        Assert.Contains(_met, met => met.Etid == KnownETs.AdFreeIapBundle);
        Assert.Equal(Days, _balloons);
        Assert.Empty(_game.Log.Errors);
    }

    [Fact]
    public async Task Every_offer_appears_within_two_months()
    {
        OpenStores();

        // Some offers are only for players who have run out of something.
        _game.Player.Wallet[KnownETs.Gems] = 5;
        _game.Player.Wallet[KnownETs.ResourceSkipIts] = 0;
        await Play(days: 60);
        int[] offers =
        [
            KnownETs.FeatureIapOffers, KnownETs.FeatureProgressiveIAP, KnownETs.FeatureForcedOffers, KnownETs.AdFreeIapBundle, KnownETs.IapSkipItsOffer,
            KnownETs.FeatureSubscriptionsInterstitial, KnownETs.FeatureStarterBundlePrompt, KnownETs.FeatureStarterBundle099Prompt, KnownETs.FeatureLowGemsOfferPrompt,
            KnownETs.FeaturePerfectDealPrompt, KnownETs.VipAdInterstitial,
        ];
        // Selecting the names makes a failure list the offers that came up fewer than three times.
        Assert.Empty(offers.Where(offer => offer != KnownETs.FeatureStarterBundlePrompt && _met.Count(met => met.Etid == offer) < 3).Select(ET.GetName));

        // This offer says that it is only shown once.
        Assert.Single(_met, met => met.Etid == KnownETs.FeatureStarterBundlePrompt);
    }

    [Theory]
    [InlineData("Premium")]
    [InlineData("free for ever")]
    [InlineData("refused")]
    public async Task Players_who_see_no_ads_are_not_offered_ad_removal(string reason)
    {
        OpenStores();
        switch (reason)
        {
            case "Premium":
                await ActivateSubscriptionCommand.Create(KnownETs.IapVipMonthly01, GameTime.Now.AddDays(30), "", "1").Enqueue();
                break;
            case "free for ever":
                _game.Give(ET.Get(NoAdsBundlePromptDialogVariant.RemoveAdsIap)!.Components.Iap.Grants);
                break;
            default:
                // Region and refusal are set before Init runs, so that it starts from a player who
                // has already said no.
                _game.App.Device = new DesktopDevice(_game.App.Preferences) { Region = "DE" };
                _game.App.Preferences.SetInt("ConsentAnswer", 2);
                await ServiceLocator.Compliance.Init();
                break;
        }

        // Confirms that each of the three preparations has taken effect before the days are
        // played.
        Assert.False(_game.Player.CanUseAdFreeTime);
        _game.Player.Wallet[KnownETs.Gems] = 5;
        await Play();
        // Without this, the next check would also pass if nothing had appeared at all.
        Assert.NotEmpty(_met);
        Assert.DoesNotContain(_met, met => met.Etid is KnownETs.AdFreeIapBundle or KnownETs.FeatureStarterBundlePrompt);
    }

    [Fact]
    public async Task No_interstitial_appears_shortly_after_a_rewarded_video()
    {
        OpenStores();
        await PlayMatch();
        _game.Wait(TimeSpan.FromMinutes(10));
        // Turns are counted without showing any prompt, so that an advert becomes due and stays
        // due.
        for (int turn = 0; turn < TurnsPerMatch; turn++)
        {
            MatchPlayerTurnEndCommand.AdTuningTurnPlayed(_game.Player, GameTime.Now);
        }

        // Shows that an advert is due, so that only the video can be the reason for its absence
        // below. It is still held back after 3 minutes, and allowed again after 3 + 2 = 5.
        Assert.NotNull(InterstitialPlanner.GetMatchPrompt("match_round_over"));
        await SetTimerCommand.Create("last_rv_at").Enqueue();
        _game.Wait(TimeSpan.FromMinutes(3));
        Assert.Null(InterstitialPlanner.GetMatchPrompt("match_round_over"));
        _game.Wait(TimeSpan.FromMinutes(2));
        Assert.NotNull(InterstitialPlanner.GetMatchPrompt("match_round_over"));
    }

    private static AdTuningComponent TuningOf(int etid) => ET.Get(etid)!.Components.AdTuning;

    /// <summary>
    /// Compares each time with the next one, which is enough because the list is in order: days 0,
    /// 3 and 7 give pauses of 3 and 4 days. An empty list or a single entry passes, so presence has
    /// to be checked separately.
    /// </summary>
    private static void AssertPause(IEnumerable<(int Etid, DateTime Time)> met, TimeSpan pause)
    {
        var times = met.Select(one => one.Time).ToList();
        Assert.All(times.Zip(times.Skip(1)), pair => Assert.True(pair.Second - pair.First >= pause, $"{pair.Second} comes too soon after {pair.First}"));
    }

    /// <summary>Called by each test, because async work started in the constructor would continue on another thread.</summary>
    private static void OpenStores()
    {
        ServiceLocator.Ads.Init().WrapErrors();
        var store = new EditorIAPManager();
        ServiceLocator.IapManager = store;
        store.Init().WrapErrors();
        store.CompleteLoading();
    }

    private async Task Play(int days = Days)
    {
        var begin = GameTime.Now;
        for (int visit = 0; visit < 2 * days; visit++)
        {
            // Waits for a fixed point in time instead of adding 12 hours, so that playing time
            // doesn't shift later visits. After the first visit of 15 minutes, the wait is 11
            // hours and 45 minutes.
            _game.Wait(begin + (_visit * visit) - GameTime.Now);
            for (int match = 0; match < MatchesPerVisit; match++)
            {
                await Meet(InterstitialPlanner.GetAutoHomeScenePrompt());
                await PlayMatch();
            }
        }
    }

    private async Task PlayMatch()
    {
        await IapOfferDialog.CountMatchStart();
        for (int turn = 0; turn < TurnsPerMatch; turn++)
        {
            _game.Wait(TimeSpan.FromSeconds(SecondsPerTurn));
            // The turn has to be counted before the planner is asked, so that the prompt takes it
            // into account.
            MatchPlayerTurnEndCommand.AdTuningTurnPlayed(_game.Player, GameTime.Now);
            await Meet(InterstitialPlanner.GetMatchPrompt("match_round_over"));
            if (TuningOf(KnownETs.FeatureW2EPrompt).ShouldShow("", KnownETs.FeatureW2EPrompt).ShouldShow)
            {
                _balloons++;
                await ClaimW2EPromptReward.Create(didClaim: false).Enqueue();
            }
        }

        await Meet(InterstitialPlanner.GetMatchEndPrompt());
        _game.Player.PlayerStats.GamesPlayed++;
    }

    /// <summary>The player declines everything.</summary>
    private async Task Meet(InterstitialResult? prompt)
    {
        if (prompt is not null)
        {
            // The callback stands in for the dialogs: it notes what would be shown, and its result
            // false means that the player declined.
            await InterstitialPlanner.Display(prompt, shown =>
            {
                _met.Add((shown.EntityTemplateId, GameTime.Now));
                if (shown.EntityTemplateId == KnownETs.InterstitialAdEtid && AdTuningComponent.ShouldShow(KnownETs.VipAdInterstitial).ShouldShow)
                {
                    // The offer to remove adverts is shown along with the advert, and never between two turns.
                    Assert.NotEqual(InterstitialPlanner.BetweenTurns, shown.Context);
                    // Noted with the same time as the advert, which is why the test of the pace
                    // leaves adverts out when it compares pauses between different kinds.
                    _met.Add((KnownETs.VipAdInterstitial, GameTime.Now));
                    RecordForcedInterstitialViewedCommand.Create("", KnownETs.VipAdInterstitial).Enqueue().WrapErrors();
                }

                return Task.FromResult(false);
            });
        }
    }
}
