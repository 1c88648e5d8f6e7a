namespace Studio.Game;

/// <summary>Shows an automatic offer. The layout of the offer determines whether it costs money or a video.</summary>
public abstract class ForcedOfferDialogBase : ProductDialog<ForcedOfferDialogParams>
{
    protected override int ProductEtid => Parameters.ForcedOffer.IapEtid;

    /// <summary>Completes when the dialog closes. Returns true if the player accepted the offer.</summary>
    public static Task<bool> Display(ForcedOffer offer) => new ForcedOfferDialogParams(offer).Open();
}
