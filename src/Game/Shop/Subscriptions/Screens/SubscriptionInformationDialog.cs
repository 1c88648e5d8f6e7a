/*
 * Fills a single label with localized terms, into which SubscriptionDialogUtils puts the links for
 * help, terms and privacy. The manage button hands over to the IAP manager.
 */
namespace Studio.Game;

/// <summary>Shows the terms of subscriptions, with a link to the store, where they can be cancelled.</summary>
public sealed class SubscriptionInformationDialog : BaseDialog<SubscriptionInformationDialogParams>
{
    public TextLabel MainTextLabel = null!;

    /// <summary>
    /// Gives the caller the parameters of the dialog instead of a task, so a caller that needs to
    /// know when it closes must find out through them.
    /// </summary>
    public static SubscriptionInformationDialogParams Display()
    {
        var parameters = new SubscriptionInformationDialogParams();
        ServiceLocator.UI.ShowDialog(parameters);
        return parameters;
    }

    protected override void Show()
    {
        MainTextLabel.Text = Loc.alize(
            "subscription_information",
            "name", Loc.alize("subscription_information_name", "app", Loc.alize("app_name")),
            "help", SubscriptionDialogUtils.Link(Loc.alize("subscription_information_help"), "cancel-subscription"),
            "terms", SubscriptionDialogUtils.Link(Loc.alize("terms_of_service"), "terms-of-use"),
            "privacy", SubscriptionDialogUtils.Link(Loc.alize("privacy_policy"), "privacy-policy"));
    }

    private Task OnManageClicked() => ServiceLocator.IapManager.ManageSubscriptions();
}
