namespace Studio.Game;

/// <summary>How the showing of a full-screen advert went.</summary>
public sealed class VideoAdDisplayResult
{
    public bool ShownSuccessfully { get; set; }

    /// <summary>The advert ran to its end.</summary>
    public bool FinishedSuccessfully { get; set; }

    /// <summary>No advert came in time.</summary>
    public bool DidTimeOut { get; set; }

    /// <summary>The player has earned what was promised.</summary>
    public bool ShouldReward { get; set; }

    /// <summary>The Skip-It that was used in place of the video.</summary>
    public VideoPayment? SkipIt { get; set; }

    /// <summary>Why there was none, or none to its end.</summary>
    public string? ErrorMessage { get; set; }

    /// <summary>Names this showing.</summary>
    public string ViewId { get; set; } = "";

    /// <summary>The name in analytics of the unit that served the advert.</summary>
    public string? StatsPlacementName { get; set; }

    public AdInfo? AdInfo { get; set; }

    public AdError? ErrorInfo { get; set; }

    /// <summary>An interstitial took a rewarded video's place.</summary>
    public bool IsRvFauxItt { get; set; }

    /// <summary>An interstitial took the video's place because it pays well.</summary>
    public bool IsRvFauxIttHighCPM { get; set; }

    /// <summary>Tells analytics who has served the advert, and why it has not run to its end.</summary>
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
