namespace Studio.Game;

/// <summary>The result of showing a full-screen advert.</summary>
public sealed class VideoAdDisplayResult
{
    public bool ShownSuccessfully { get; set; }

    /// <summary>True if the advert ran to its end.</summary>
    public bool FinishedSuccessfully { get; set; }

    /// <summary>True if no advert loaded in time.</summary>
    public bool DidTimeOut { get; set; }

    /// <summary>True if the player has earned the reward.</summary>
    public bool ShouldReward { get; set; }

    /// <summary>The Skip-It that was used in place of the video.</summary>
    public VideoPayment? SkipIt { get; set; }

    /// <summary>Why no advert was shown, or why it didn't run to its end.</summary>
    public string? ErrorMessage { get; set; }

    /// <summary>The id of this impression.</summary>
    public string ViewId { get; set; } = "";

    /// <summary>The analytics name of the ad unit that served the advert.</summary>
    public string? StatsPlacementName { get; set; }

    public AdInfo? AdInfo { get; set; }

    public AdError? ErrorInfo { get; set; }

    /// <summary>True if an interstitial was shown in place of a rewarded video.</summary>
    public bool IsRvFauxItt { get; set; }

    /// <summary>True if an interstitial was shown in place of a rewarded video because of its high CPM.</summary>
    public bool IsRvFauxIttHighCPM { get; set; }

    /// <summary>Adds the source of the advert, and the reason if it failed, to the properties of an analytics event.</summary>
    public void Describe(Dictionary<StatsProp, object?> properties)
    {
        properties[StatsProp.waterfall] = StatsPlacementName;
        if (AdInfo is { } info)
        {
            properties[StatsProp.ad_source] = info.NetworkName;
            properties[StatsProp.ad_unit_name] = info.AdUnitId;
            AdMediationManager.AddWaterfall(properties, info);
        }

        if (FinishedSuccessfully)
        {
            return;
        }

        properties[StatsProp.error] = ShownSuccessfully ? "failed_to_finish" : "failed_to_start";
        properties[StatsProp.message] = ErrorMessage;
        if (ErrorInfo is { } error)
        {
            properties[StatsProp.applovin_error] = error.Code;
            properties[StatsProp.applovin_message] = error.Message;
            properties[StatsProp.applovin_error_details] = error.LoadFailureDetails;
        }
    }
}
