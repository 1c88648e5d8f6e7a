namespace Studio.Game;

/// <summary>Shows adverts through the mediation service. None is connected yet.</summary>
public sealed class AdMediationManager
{
    /// <summary>Tells the service what the player earns and spends, by which it picks adverts.</summary>
    public void TrackVirtualResourceTransaction(int amount, string resourceType)
    {
    }
}
