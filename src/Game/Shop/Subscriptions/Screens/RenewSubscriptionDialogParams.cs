namespace Studio.Game;

/// <summary>Asks whether the player wants a subscription again.</summary>
public sealed class RenewSubscriptionDialogParams : SubscriptionSignupSingleDialogParams
{
    public RenewSubscriptionDialogParams()
    {
        AssetName = "UI/Subscriptions/" + nameof(RenewSubscriptionDialog);
        IsSystemDialog = true;
    }
}
