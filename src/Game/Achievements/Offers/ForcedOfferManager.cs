namespace Studio.Game;

/// <summary>Offers that show themselves. No offers show themselves yet.</summary>
public sealed class ForcedOfferManager
{
    private static readonly Logger _log = Logger.For<ForcedOfferManager>();

    public ForcedOfferManager() => _log.Info("No offers show themselves yet");
}
