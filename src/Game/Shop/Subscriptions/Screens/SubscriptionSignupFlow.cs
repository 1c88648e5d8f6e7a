namespace Studio.Game;

/// <summary>Handles all subscription sign-ups: the offer, the payment, a short celebration, and the first reward.</summary>
public static class SubscriptionSignupFlow
{
    /// <summary>The number of rewards in a week of Premium.</summary>
    private const int BannerMultiplier = 7;

    private static readonly Logger _log = Logger.For(typeof(SubscriptionSignupFlow));

    /// <summary>True if players who decline see a second offer.</summary>
    public static bool SecondOfferEnabled => Feature.IsUnlocked(KnownETs.FeatureSubscriptionSecondaryOffer);

    /// <summary>Completes when the player has closed the offer. Returns true if they subscribed.</summary>
    /// <param name="wasInterstitial">True if the offer is shown automatically.</param>
    /// <param name="forceEntityTemplate">The name of the only subscription to offer, or null to offer all.</param>
    public static async Task<bool> Begin(bool wasInterstitial, string? forceEntityTemplate)
    {
        if (!ServiceLocator.IapManager.HasCompletedLoading)
        {
            _log.Info("IAP Manager hasn't completed loading, don't show subscription sign up flow");
            return false;
        }

        if (GameState.Player.AwaitsSubscription)
        {
            await AlertDialog.Display(Loc.alize("premium_ordered_header"), Loc.alize("store_sheet_pending"), systemLayer: true);
            return false;
        }

        if (ServiceLocator.IapManager.GetPurchaseableSubscriptions(GameConstants.MainSubscriptionGroupId).Count == 0)
        {
            _log.Error("Failed to get any purchasable subscriptions");
            return false;
        }

        using (MainAdBanner.SuppressForNow())
        {
            return string.IsNullOrEmpty(forceEntityTemplate) ? await OfferAll() : await OfferOne(forceEntityTemplate);
        }
    }

    public static (EntityTemplate Weekly, EntityTemplate Monthly, EntityTemplate Annual, int BannerMultiplier) GetOfferEntityTemplates() =>
        (ET.Get(KnownETs.IapVipWeekly01)!, ET.Get(KnownETs.IapVipMonthly01)!, ET.Get(KnownETs.IapVipYearly01)!, BannerMultiplier);

    /// <summary>
    /// Starts a smaller limited-time offer for players who declined. It is shown on the home screen, so that no second dialog follows. Returns true
    /// if the player accepted the first offer.
    /// </summary>
    public static async Task<bool> DoSecondOfferIfRequired(bool wasInterstitial, bool didAccept)
    {
        if (!SecondOfferEnabled || didAccept)
        {
            return SecondOfferEnabled && didAccept;
        }

        if (!GameState.HasVerifiedSubscriptionStatus || GameState.Player.AwaitsSubscription)
        {
            // The player may have ordered a subscription whose payment is still pending or couldn't be confirmed.
            return false;
        }

        var player = GameState.Player;
        await SetFlagCommand.CreateIncrement(player, "subscription_offer_decline", 1).Enqueue();
        string name = player.GetExperimentVariant("subscription_second_offer_variant_01", 0) switch
        {
            // The other offers contain ad-free time.
            _ when !player.CanUseAdFreeTime => "e_lto_secondary_offer_02",
            1 => "e_lto_secondary_offer_02",
            2 => "e_lto_secondary_offer_03",
            _ => "e_lto_secondary_offer_01",
        };
        if (player.GetEntityTemplateByNameThisIsExpensive(name) is not { Components.Lto: not null } offer)
        {
            _log.Error($"Can't display a secondary offer, because {name} is missing or not an offer");
            return false;
        }

        if (ServiceLocator.LTO.CanStartLto(offer.EntityTemplateId))
        {
            await StartLTOCommand.Create(offer.EntityTemplateId).Enqueue();
        }

        return false;
    }

    /// <summary>Starts a subscription in the store. Ignores repeated taps.</summary>
    public static async Task<bool> Subscribe(EntityTemplate plan, string source)
    {
        _log.Info("Activating free trial");
        Trace.Log("Activating Subscription Single " + ET.GetName(plan.EntityTemplateId));
        bool hasSubscribed = await ServiceLocator.Purchases.Alone(() => LoadingScreen.During(
            Loc.alize(LocalizationSheet.Shop, "activating_subscription"),
            () => ServiceLocator.IapManager.PurchaseSubscription(plan, source),
            leadsOn: hasSubscribed => hasSubscribed));
        Trace.Log((hasSubscribed ? "Purchased Subscription Single " : "Failed Subscription Single ") + ET.GetName(plan.EntityTemplateId));
        return hasSubscribed;
    }

    private static async Task<bool> OfferOne(string name)
    {
        if (GameState.Player.GetEntityTemplateByNameThisIsExpensive(name) is not { } subscription
            || !await SubscriptionSignupSlimDialog.Display(subscription))
        {
            return false;
        }

        await SubscriptionCelebrationSplash.Display();
        SubscriberRewardsDialog.DisplayIfRelevant().WrapErrors();
        return true;
    }

    private static async Task<bool> OfferAll()
    {
        ServiceLocator.Adjust.LogEvent(AdjustManager.subscription_pop);
        var (weekly, monthly, annual, multiplier) = GetOfferEntityTemplates();
        string banner = Loc.alize("subscriber_banner_multiplier", "multiplier", StringUtils.FormatNumber(multiplier));
        bool hasSubscribed = await SubscriptionSignupMultiDialog.Display(weekly, monthly, annual, banner);
        await DoSecondOfferIfRequired(wasInterstitial: false, hasSubscribed);
        if (hasSubscribed)
        {
            ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { SubscriptionActivated = new() });
            SubscriberRewardsDialog.DisplayIfRelevant().WrapErrors();
        }

        return hasSubscribed;
    }
}
