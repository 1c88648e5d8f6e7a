namespace Studio.Game;

/// <summary>Offers to renew an expired subscription. If the purchase fails, the player can try again.</summary>
public sealed class RenewSubscriptionDialog : SubscriptionSignupDialog<RenewSubscriptionDialogParams>
{
    private static readonly Logger _log = Logger.For<RenewSubscriptionDialog>();

    public TextLabel PromotionDurationTextLabel = null!;

    /// <summary>Completes when the dialog closes. Returns true if the player renewed the subscription, and then shows the first reward.</summary>
    public static async Task<bool> Begin(EntityTemplate subscription)
    {
        _log.Info($"Offering account renewal signup using subscription {subscription.EntityTemplateId}");
        bool hasSubscribed = await new RenewSubscriptionDialogParams { SubscriptionToOffer = subscription }.Open();
        if (hasSubscribed)
        {
            SubscriberRewardsDialog.DisplayIfRelevant().WrapErrors();
        }

        return hasSubscribed;
    }

    protected override void Show()
    {
        base.Show();
        PromotionDurationTextLabel.Text = SubscriptionDialogUtils.GetPriceSentence(Parameters.SubscriptionToOffer.Components.Iap);
        DisclaimerText.Text = SubscriptionDialogUtils.GetDisclaimer(Parameters.SubscriptionToOffer.Components.Iap);
    }

    private async Task OnCreateAccountSkipClicked()
    {
        if (await SubscriptionSignupFlow.Subscribe(Parameters.SubscriptionToOffer, "renew_subscription"))
        {
            Parameters.Result = true;
            ServiceLocator.Sound.PlayClip("LevelComplete");
            Close();
        }
    }
}
