namespace Studio.Game;

/// <summary>Asks whether the player wants one of the special offers.</summary>
public sealed class IapOfferDialogParams : BaseDialogParams<bool>
{
    public IapOfferDialogParams(int offerIndex, string source)
    {
        (OfferIndex, Source) = (offerIndex, source);
        AssetName = $"UI/Offers/IapOfferDialog_{offerIndex + 1:00}";
        IsSystemDialog = true;
        Result = true;
    }

    /// <summary>Which of the offers, from 0.</summary>
    public int OfferIndex { get; }

    /// <summary>Where it was opened, for analytics.</summary>
    public string Source { get; }
}
