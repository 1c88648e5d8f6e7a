/*
 * Passes the offer to the dialog and takes the dialog's asset from it, so offers can differ in
 * layout.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="ForcedOfferDialogBase"/>.</summary>
public sealed class ForcedOfferDialogParams : BaseDialogParams<bool>
{
    public ForcedOfferDialogParams(ForcedOffer offer)
    {
        ForcedOffer = offer;
        AssetName = offer.AssetPath;
    }

    public ForcedOffer ForcedOffer { get; }
}
