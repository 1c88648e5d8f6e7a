namespace Studio.Game;

/// <summary>Asks to hand out a subscriber's gifts.</summary>
public sealed class SubscriberChestOverlayDialogParameters : BaseDialogParams<bool>
{
    public SubscriberChestOverlayDialogParameters()
    {
        AssetName = "UI/Subscriptions/" + nameof(SubscriberChestOverlayDialog);
        Result = true;
        PlayOpenSound = PlayCloseSound = false;
    }
}
