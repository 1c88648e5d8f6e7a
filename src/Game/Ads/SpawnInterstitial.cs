namespace Studio.Game;

/// <summary>Shows an advert that comes between. Nobody earns anything by it, so what follows doesn't depend on how it ends.</summary>
public static class SpawnInterstitial
{
    /// <param name="promptResult">Why it is shown.</param>
    /// <param name="uniqueId">Names this showing.</param>
    /// <param name="trigger">Where it comes.</param>
    public static async Task<VideoAdDisplayResult> Spawn(AdTuningComponent.AdPromptResult promptResult, string uniqueId, string trigger)
    {
        Trace.Log("Displayed Interstitial Ad");
        return await ServiceLocator.Ads.DisplayVideoInterstitial(uniqueId, trigger);
    }
}
