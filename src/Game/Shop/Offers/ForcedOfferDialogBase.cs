namespace Studio.Game;

/// <summary>Shows an offer that came by itself. The offer's layout decides whether it is paid or watched for.</summary>
public abstract class ForcedOfferDialogBase : ProductDialog<ForcedOfferDialogParams>
{
    protected override int ProductEtid => Parameters.ForcedOffer.IapEtid;

    /// <summary>Ends with true when the player has taken it.</summary>
    public static Task<bool> Display(ForcedOffer offer) => new ForcedOfferDialogParams(offer).Open();
}
