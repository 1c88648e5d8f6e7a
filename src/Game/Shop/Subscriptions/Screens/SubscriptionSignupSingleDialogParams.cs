namespace Studio.Game;

/// <summary>Parameters of dialogs that offer a single subscription.</summary>
public class SubscriptionSignupSingleDialogParams : BaseDialogParams<bool>
{
    public SubscriptionSignupSingleDialogParams() => AssetName = "UI/Subscriptions/" + nameof(SubscriptionSignupSlimDialog);

    public required EntityTemplate SubscriptionToOffer { get; init; }
}
