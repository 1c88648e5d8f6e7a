namespace Studio.Game;

/// <summary>Shows an advert that comes between. Nobody earns anything by it, so what follows doesn't depend on how it ends.</summary>
public static class SpawnInterstitial
{
    /// <param name="promptResult">Why it is shown.</param>
    /// <param name="uniqueId">Names this showing.</param>
    /// <param name="trigger">Where in the game it comes.</param>
    public static async Task<VideoAdDisplayResult> Spawn(AdTuningComponent.AdPromptResult promptResult, string uniqueId, string trigger)
    {
        Trace.Log("Displayed Interstitial Ad", dedupe: true);
        if (Environment.Current.DoSimulatedAds)
        {
            Trace.Log("Showed Simulated Ad " + promptResult.Reason, dedupe: true);
            bool isShown = await ConfirmDialog.DisplayAsync(ConfirmDisposition.Neutral, "Simulated Interstitial", promptResult.Reason, "Success", "Error", systemLayer: true);
            return new()
            {
                ShownSuccessfully = isShown,
                FinishedSuccessfully = isShown,
                StatsPlacementName = "simulated_interstitial",
                ErrorMessage = isShown ? null : "simulated_failure",
            };
        }

        var result = await AdvertBreak.Current.DuringLoad(() => ServiceLocator.Ads.DisplayVideoInterstitial(uniqueId, trigger));
        if (result.ShownSuccessfully)
        {
            // One that the player has chosen counts, too.
            InterstitialPlanner.MarkPrompted();
        }

        Trace.Log(result.FinishedSuccessfully ? "Finished Ad Successfully" : "Finished Ad Unsuccessfully");
        return result;
    }
}
