/*
 * Maps the template id of a prompt to the function that shows it and to a flag for whether its
 * answer matters. Display looks up the entry by EntityTemplateId, and an id without one makes the
 * lookup throw, so a new candidate for the home screen needs an entry here too. Without the flag,
 * the function's result is returned as it is. With it, the answer is recorded under PacedEtid, and
 * a declined prompt continues with its nested result, if it has one.
 */
using System.Collections.Frozen;

namespace Studio.Game;

// Defines how each type of prompt is shown.
public static partial class InterstitialPlanner
{
    /// <summary>The prompts by template id. Those with an answer are shown less often to players who decline them repeatedly.</summary>
    private static readonly FrozenDictionary<int, (Func<InterstitialResult, Task<bool>> Show, bool HasAnswer)> _prompts =
        new Dictionary<int, (Func<InterstitialResult, Task<bool>> Show, bool HasAnswer)>
        {
            // A declined notice (FeatureIttInterrupt) leads to this entry through its nested
            // advert, and false ends the chain here. Entries that use "!" rely on the condition
            // checked at planning: the promo travels in the result, but the album and the ended
            // subscription are looked up again when shown, so they must still be found then.
            [KnownETs.InterstitialAdEtid] = (DoAdPrompt, false),
            [KnownETs.FeatureIttInterrupt] = (static _ => AdInterruptDialog.Display(), true),
            [KnownETs.FeatureATT] = (DoAttPrompt, true),
            [KnownETs.FeatureDJReminderDialog] = (static _ => Taken(ServiceLocator.DuelJourney.Call()), false),
            [KnownETs.FeatureXPromo] = (static result => ServiceLocator.XPromo.Display(result.XPromo!), false),
            [KnownETs.FeatureLeaguesTutorialPrompt] = (static _ => Taken(LeagueTutorialDialog.Display()), false),
            [KnownETs.FeatureLeaguesReminder] = (static _ => ServiceLocator.Leagues.Remind(), false),
            [KnownETs.FeaturePrizeWheel] = (static _ => PrizeWheelDialog.BeginDisplay(), false),
            [KnownETs.FeatureRateApp] = (static _ => Taken(ServiceLocator.RateApp.PromptForRating()), false),
            [KnownETs.FeaturePushNotifications] = (static _ => PushNotificationPromptDialog.Display(), false),
            [KnownETs.FeatureStarterBundlePrompt] = (static _ => StarterBundlePromptDialog.Display(KnownETs.IapStarterBundle), true),
            [KnownETs.FeatureStarterBundle099Prompt] = (static _ => StarterBundlePromptDialog.Display(KnownETs.IapStarterBundle099), true),
            [KnownETs.FeatureLTO] = (static result => LTOPromptDialog.Display(result.AdPrompt.LTOId), true),
            [KnownETs.FeatureSubscriptionsInterstitial] = (static _ => SubscriptionSignupFlow.Begin(wasInterstitial: true, forceEntityTemplate: null), true),
            [KnownETs.FeatureSubscriptionsRenewalInterstitial] = (static _ => RenewSubscriptionDialog.Begin(FindEndedSubscription()!), true),
            [KnownETs.AdFreeIapBundle] = (static _ => NoAdsBundlePromptDialog.Display(), true),
            [KnownETs.FeaturePerfectDealPrompt] = (static _ => PerfectDealBundleDialog.Display(KnownETs.AdFreeIapBundle03), true),
            [KnownETs.FeatureLowGemsOfferPrompt] = (static _ => LowGemsDialog.Display(KnownETs.IapLowGemsBundle), true),
            [KnownETs.IapSkipItsOffer] = (static _ => SkipItsOfferDialog.Display(), true),
            [KnownETs.FeatureMegaRewardsPersonalization] = (static _ => Taken(MegaRewardsPersonalizationDialog.Display()), true),
            [KnownETs.FeatureAlbumReminder] = (static _ => AlbumEventReminderDialog.Display(FindAlbumToRemindOf()!), false),
            [KnownETs.FeatureForcedOffers] = (static _ => Taken(ServiceLocator.ForcedOfferManager.DisplayOffer()), false),
            [KnownETs.FeatureProgressiveIAP] = (static _ => ProgressiveIAPDialog.Display(auto: true), false),
            [KnownETs.FeatureIapOffers] = (static result => IapOfferDialog.DisplayAtHome(result.Context), true),
            [KnownETs.FeatureFacebookConnect] = (static _ => FacebookConnectPromptDialog.Display(), true),
        }.ToFrozenDictionary();

    /// <summary>The template ids of all prompts.</summary>
    public static IReadOnlyCollection<int> Prompts => _prompts.Keys;

    /// <summary>
    /// Adapts dialogs whose task is awaited only for completion to the table's signature. Closing
    /// normally counts as accepted; if the task fails or is cancelled, the exception reaches the
    /// caller of Display instead.
    /// </summary>
    private static async Task<bool> Taken(Task shown)
    {
        await shown;
        return true;
    }
}
