/*
 * Replaces the asset name that the base constructor has just set, so the renewal offer uses its
 * own asset.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="RenewSubscriptionDialog"/>.</summary>
public sealed class RenewSubscriptionDialogParams : SubscriptionSignupSingleDialogParams
{
    public RenewSubscriptionDialogParams()
    {
        AssetName = "UI/Subscriptions/" + nameof(RenewSubscriptionDialog);
        IsSystemDialog = true;
    }
}
