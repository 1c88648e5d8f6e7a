namespace Studio.Game;

/// <summary>Parameters of <see cref="IapOfferDialog"/>.</summary>
public sealed class IapOfferDialogParams : BaseDialogParams<bool>
{
    public IapOfferDialogParams(int offerIndex, string source)
    {
        (OfferIndex, Source) = (offerIndex, source);
        AssetName = $"UI/Offers/IapOfferDialog_{offerIndex + 1:00}";
        IsSystemDialog = true;
        Result = true;
    }

    /// <summary>The 0-based index of the offer.</summary>
    public int OfferIndex { get; }

    /// <summary>Where in the game it was opened, for analytics.</summary>
    public string Source { get; }
}
