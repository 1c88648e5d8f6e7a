namespace Studio.Game;

/// <summary>Shows a video for which the player gets something. There are none yet.</summary>
public static class SpawnRewardedVideo
{
    private static readonly Logger _log = Logger.For(typeof(SpawnRewardedVideo));

    /// <param name="promptResult">Why it is shown.</param>
    /// <param name="source">Where, for analytics.</param>
    /// <param name="currencyRewarded">What is promised, if it is a currency.</param>
    /// <param name="amountRewarded">How much of it; -1 for no amount.</param>
    /// <param name="tryUseSkipIts">A Skip-It may stand in for the video.</param>
    public static Task<VideoAdDisplayResult> Spawn(
        AdTuningComponent.AdPromptResult promptResult, string source, string? currencyRewarded, int amountRewarded, bool tryUseSkipIts)
    {
        _log.Info($"No video can be shown for {source} ({promptResult.Reason}) yet");
        return Task.FromResult(new VideoAdDisplayResult { ErrorMessage = "No videos" });
    }
}
