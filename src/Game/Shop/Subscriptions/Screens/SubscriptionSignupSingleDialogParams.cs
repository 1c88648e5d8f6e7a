namespace Studio.Game;

/// <summary>Asks whether the player wants one subscription.</summary>
public class SubscriptionSignupSingleDialogParams : BaseDialogParams<bool>
{
    public SubscriptionSignupSingleDialogParams() => AssetName = "UI/Subscriptions/" + nameof(SubscriptionSignupSlimDialog);

    public required EntityTemplate SubscriptionToOffer { get; init; }
}
