/*
 * Opens the offer as a system dialog that returns a bool.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="SkipItsOfferDialog"/>.</summary>
public sealed class SkipItsOfferDialogParams : BaseDialogParams<bool>
{
    public SkipItsOfferDialogParams()
    {
        IsSystemDialog = true;
    }
}
