namespace Studio.Game;

/// <summary>Asks whether the player wants an offer that shows itself.</summary>
public sealed class ForcedOfferDialogParams : BaseDialogParams<bool>
{
    public ForcedOfferDialogParams(ForcedOffer offer)
    {
        ForcedOffer = offer;
        AssetName = offer.AssetPath;
    }

    public ForcedOffer ForcedOffer { get; }
}
