/*
 * Shows the sign-up, renewal, gift and farewell dialogs of the subscription above the sample
 * lobby. Nearly all scenes go through the private OverLobby, which installs a new store before it
 * opens anything. Subscribed and Smaller add a step in between: they run a command that starts a
 * subscription or a limited-time offer, and wait for it before the dialog is shown.
 */
using Studio.Game;

namespace Studio.Gallery;

/// <summary>The Premium subscription and its gifts.</summary>
public static class SubscriptionScenes
{
    /// <summary>
    /// With null no plan is forced; OnePlan names a single template instead.
    /// </summary>
    public static void Plans() => OverLobby(() => SubscriptionSignupFlow.Begin(wasInterstitial: false, forceEntityTemplate: null));

    public static async Task AnnualPlan()
    {
        Plans();
        await Touch.Click("AnnualPlan");
        await Touch.Wait(1);
    }

    public static void OnePlan() => OverLobby(() => SubscriptionSignupFlow.Begin(wasInterstitial: true, "e_iap_vip_monthly_01"));

    /// <summary>The alternative for players who decline Premium. It depends on the variant of an experiment.</summary>
    public static void SmallerOffer() => Smaller("e_lto_secondary_offer_01");

    public static void SmallestOffer() => Smaller("e_lto_secondary_offer_02");

    public static void LongerOffer() => Smaller("e_lto_secondary_offer_03");

    public static void Renewal() => OverLobby(() => RenewSubscriptionDialog.Begin(ET.Get(KnownETs.IapVipMonthly01)!));

    public static void Information() => SampleGame.OverLobby(() => SubscriptionInformationDialog.Display());

    public static void Celebration() => OverLobby(SubscriptionCelebrationSplash.Display);

    public static void Gift() => OverLobby(() => Subscribed(SubscriberRewardsDialog.DisplayIfRelevant));

    public static void GiftList() => OverLobby(() => Subscribed(() => new SubscriberRewardsDialogParams().Open()));

    /// <summary>A warning before the player deletes the account that the subscription belongs to.</summary>
    public static void LeftBehind() => OverLobby(() => Subscribed(LeftSubscription.Warn));

    /// <summary>
    /// The offer is started before it is shown, so the dialog finds it in the player's state. IdOf
    /// turns the template's name into the number that both calls take.
    /// </summary>
    private static void Smaller(string offer) => OverLobby(async () =>
    {
        int etid = ET.IdOf(offer);
        await StartLTOCommand.Create(etid).Enqueue();
        await LTOPromptDialog.Display(etid);
    });

    private static async Task Subscribed(Func<Task> show)
    {
        // Gives the player a weekly plan with three days left. It must be awaited, as the dialogs
        // shown next are for subscribers.
        await ActivateSubscriptionCommand.Create(KnownETs.IapVipWeekly01, GameTime.Now.AddDays(3), "", "1").Enqueue();
        await show();
    }

    /// <summary>
    /// Hides the method of the same name in SampleGame only within this class. Scenes that need no
    /// store, such as Information, call that one directly.
    /// </summary>
    private static void OverLobby(Func<Task> open) => SampleGame.OverLobby(() =>
    {
        var store = new EditorIAPManager();
        ServiceLocator.IapManager = store;
        store.Init().WrapErrors();
        store.CompleteLoading();
        open().WrapErrors();
    });
}
