namespace Studio.Game;

/// <summary>Asks to hand out a subscriber's gifts.</summary>
public sealed class SubscriberChestOverlayDialogParameters : BaseDialogParams<bool>
{
    public SubscriberChestOverlayDialogParameters()
    {
        Result = true;
        PlayOpenSound = PlayCloseSound = false;
    }
}
