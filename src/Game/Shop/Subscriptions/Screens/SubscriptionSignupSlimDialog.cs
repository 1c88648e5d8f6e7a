/*
 * Opens a signup dialog for one subscription and traces whether it was offered or dismissed.
 * Display passes the template in the parameters, and Show, the close handler and the signup
 * handler all read it from there. Show needs the template to have an Iap component, since the
 * promotion or price text and the disclaimer come from it.
 */
namespace Studio.Game;

/// <summary>Offers a single subscription.</summary>
public sealed class SubscriptionSignupSlimDialog : SubscriptionSignupDialog<SubscriptionSignupSingleDialogParams>
{
    private static readonly Logger _log = Logger.For<SubscriptionSignupSlimDialog>();

    public TextLabel PromotionDurationTextLabel = null!;
    public SubscriptionGifts Gifts = null!;

    private string ProductName => ET.GetName(Parameters.SubscriptionToOffer.EntityTemplateId);

    /// <summary>Completes when the dialog closes. Returns true if the player subscribed.</summary>
    public static Task<bool> Display(EntityTemplate subscriptionToOffer)
    {
        string name = ET.GetName(subscriptionToOffer.EntityTemplateId);
        _log.Info("Offering account signup using subscription " + name);
        Trace.Log("Offered Subscription Single " + name);
        return new SubscriptionSignupSingleDialogParams { SubscriptionToOffer = subscriptionToOffer }.Open();
    }

    protected override void OnCloseClicked()
    {
        Trace.Log("Dismissed Subscription Single " + ProductName);
        Close();
    }

    protected override void Show()
    {
        base.Show();
        var product = Parameters.SubscriptionToOffer.Components.Iap;
        // A duration of 0 gives the price sentence; 1 or more gives the promotion text instead.
        PromotionDurationTextLabel.Text = product.NativePromotionDuration >= 1
            ? SubscriptionDialogUtils.GetPromoText(product)
            : SubscriptionDialogUtils.GetPriceSentence(product);
        DisclaimerText.Text = SubscriptionDialogUtils.GetDisclaimer(product);
        Gifts.Render();
    }

    /// <summary>
    /// Passes on the same template that Show described.
    /// </summary>
    private Task OnCreateAccountSkipClicked() => SubscribeAndClose(Parameters.SubscriptionToOffer, "subscription_signup_slim");
}
