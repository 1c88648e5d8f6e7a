/*
 * Presets the result to true, which the dialog leaves unchanged even without rewards, and turns
 * off both dialog sounds.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="SubscriberChestOverlayDialog"/>.</summary>
public sealed class SubscriberChestOverlayDialogParameters : BaseDialogParams<bool>
{
    public SubscriberChestOverlayDialogParameters()
    {
        Result = true;
        PlayOpenSound = PlayCloseSound = false;
    }
}
