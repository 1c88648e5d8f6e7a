namespace Studio.Game;

/// <summary>Shows an interstitial. It grants no reward, so callers can ignore the result.</summary>
public static class SpawnInterstitial
{
    /// <param name="promptResult">The reason for showing it.</param>
    /// <param name="uniqueId">The id of this impression.</param>
    /// <param name="trigger">Where in the game it is shown.</param>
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
            // Starts the cooldown for other prompts, even if the player chose to watch this advert.
            InterstitialPlanner.MarkPrompted();
        }

        Trace.Log(result.FinishedSuccessfully ? "Finished Ad Successfully" : "Finished Ad Unsuccessfully");
        return result;
    }
}
