namespace Studio.Game;

// The prompts that can be shown on the home screen, in order of priority. Rewards aren't included, because they are shown without a cooldown.
public static partial class InterstitialPlanner
{
    private const int FewGems = 19;

    private static readonly Func<string, InterstitialResult?>[] _atHome =
    [
        static context => Plan(KnownETs.FeatureAlbumReminder, context, FindAlbumToRemindOf() is not null),
        static context => Plan(KnownETs.FeatureRateApp, context, Environment.Current.DoAppReview && !HasBeenAskedToRate && HasJustWon),
        static context => PlanPrizeWheel(context),
        static context => ServiceLocator.XPromo.GetXPromo() is { } promo ? new(new("Xpromo"), context, KnownETs.FeatureXPromo) { XPromo = promo } : null,
        static context => Plan(KnownETs.FeaturePushNotifications, context, PushNotificationPromptDialog.ShouldShow),
        static context => Plan(KnownETs.FeatureLeaguesTutorialPrompt, context, ServiceLocator.Leagues.IsRegistered && LeagueTutorialDialog.IsDue),
        static context => Plan(KnownETs.FeatureLeaguesReminder, context, ServiceLocator.Leagues is { IsWeekNew: false } leagues && leagues.FindReminder() is not null),
        static context => Plan(KnownETs.FeatureIapOffers, context, HasStore && IapOfferDialog.IsDue),
        static context => Plan(KnownETs.FeatureProgressiveIAP, context, HasStore && ProgressiveIAPDialog.ShouldAutoShow()),
        static context => Plan(KnownETs.FeatureForcedOffers, context, HasStore && ForcedOfferManager.HasOffer),
        static context => Plan(KnownETs.AdFreeIapBundle, context, HasStore && HasAdverts),
        static context => PlanLimitedOffer(context),
        static context => Plan(KnownETs.IapSkipItsOffer, context, HasStore && SkipItsOfferDialog.CanShow),
        static context => Plan(KnownETs.FeatureSubscriptionsRenewalInterstitial, context, CanSubscribe && FindEndedSubscription() is not null),
        static context => Plan(KnownETs.FeatureSubscriptionsInterstitial, context, CanSubscribe),
        static context => Plan(KnownETs.FeatureStarterBundlePrompt, context, Sells(KnownETs.IapStarterBundle) && IsFirstTime(KnownETs.FeatureStarterBundlePrompt)) is { } offer ? offer with { FitsMoment = true } : null,
        static context => Plan(KnownETs.FeatureStarterBundle099Prompt, context, Sells(KnownETs.IapStarterBundle099)),
        static context => Plan(KnownETs.FeatureLowGemsOfferPrompt, context, Sells(KnownETs.IapLowGemsBundle) && HasFewGems) is { } offer ? offer with { FitsMoment = true } : null,
        static context => Plan(KnownETs.FeaturePerfectDealPrompt, context, Sells(KnownETs.AdFreeIapBundle03) && PerfectDealBundleDialog.ShouldShow()),
        static context => Plan(KnownETs.FeatureDJReminderDialog, context, ServiceLocator.DuelJourney.IsBossWaiting),
        static context => Plan(KnownETs.FeatureMegaRewardsPersonalization, context, CanPersonalizeOffers),

        // Not checked with Plan, because this template also unlocks a sign-in method that may still be locked. The dialog checks that itself.
        static context => FacebookConnectPromptDialog.ShouldShow && AdTuningComponent.ShouldShow(KnownETs.FeatureFacebookConnect) is { ShouldShow: true } prompt
            ? new(prompt, context, KnownETs.FeatureFacebookConnect)
            : null,
    ];

    private static bool HasStore => ServiceLocator.IapManager.HasCompletedLoading;

    /// <summary>Returns false if the player can't use everything in the product, such as ad-free time when they see no adverts.</summary>
    private static bool Sells(int productEtid) => HasStore && ET.Get(productEtid)?.Components.Iap.IsAllOfUse == true;

    /// <summary>Returns true if the prompt was never shown. Some offers must be shown only once.</summary>
    private static bool IsFirstTime(int etid) => GameState.Player.KeepForcedPresentation(etid).LastForcedInterstitial is null;

    private static bool HasAdverts => GameState.Player is { CanUseAdFreeTime: true, HasAdFreeTime: false }
        && GameState.Player.GetExperimentVariant("remove_ads", 0) != 1;

    private static bool HasFewGems => GameState.Player.GetGems(GameTime.Now) <= FewGems && OfferPromptCount.CanAdd;

    private static bool HasBeenAskedToRate => GameState.Player.GetFlag("has_done_rate_app_prompt", 0) > Environment.Current.RateAppVersion;

    /// <summary>Only winners are asked to rate the game, because losers would rate their luck.</summary>
    private static bool HasJustWon => GameState.Player.PlayerStats?.CurrentWinStreak > 0;

    private static bool CanPersonalizeOffers =>
        GameState.Player.GetExperimentVariant("mega_rewards_01", 0) >= 2 && ServiceLocator.MegaRewards.Enabled && !GameState.Player.MrPrompted;

    /// <summary>Returns the prompt if its condition is met, its feature is unlocked and its cooldown is over; otherwise null.</summary>
    private static InterstitialResult? Plan(int etid, string context, bool isThere) =>
        isThere && ServiceLocator.Requirements.CheckFeature(etid) && AdTuningComponent.ShouldShow(etid) is { ShouldShow: true } prompt ? new(prompt, context, etid) : null;

    private static InterstitialResult? PlanPrizeWheel(string context) => Plan(
        KnownETs.FeaturePrizeWheel,
        context,
        ServiceLocator.Ads.IsHighCPMRewardedAdSlotReady()
            || (ServiceLocator.Ads.IsRewardedVideoAvailable() && GameState.Player.GetExperimentVariant("default_rv_roulette", 0) > 0));

    private static InterstitialResult? PlanLimitedOffer(string context)
    {
        if (!HasStore || ServiceLocator.LTO.GetActiveLtos(sorted: true).Find(et => et.Components.Lto.IsWorthTrue) is not { } offer)
        {
            return null;
        }

        int paced = offer.Components.AdTuning is null ? KnownETs.FeatureLTO : offer.EntityTemplateId;
        return AdTuningComponent.ShouldShow(paced) is { ShouldShow: true } prompt
            ? new(prompt with { LTOId = offer.EntityTemplateId }, context, KnownETs.FeatureLTO) { PacedEtid = paced }
            : null;
    }

    private static bool CanSubscribe =>
        HasStore && GameState.HasVerifiedSubscriptionStatus && GameState.Player is { GratisAccount: false, IsSubscriptionActive: false, AwaitsSubscription: false };

    private static EntityTemplate? FindEndedSubscription() =>
        GameState.Player.Subscriptions?.InactiveSubscriptions.LastOrDefault() is { } ended ? ET.Get(ended.EntityTemplateId) : null;

    /// <summary>Returns an album that the player has started but not completed, if it is in its last week or has just ended.</summary>
    private static AlbumEventComponent? FindAlbumToRemindOf()
    {
        var albums = ServiceLocator.AlbumEventManager;
        if (albums.GetOpenAlbum() is not { } album || albums.IsAlbumCompleted(album))
        {
            return null;
        }

        var state = albums.GetAlbumEventState(album.EventEtid);
        var left = AlbumEventManager.GetEnd(album) - GameTime.Now;
        bool isDue = left <= TimeSpan.Zero ? !state.EndReminderSeen : left < TimeSpan.FromDays(7) && !state.WeeklyReminderSeen;
        return state.EventIntroPopupSeen && isDue ? album : null;
    }
}
