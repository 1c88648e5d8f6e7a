using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

// Tracks how reliably adverts load for the player, and their prices.
public sealed partial class Player
{
    public bool HasEverLoadedHighCPM => HighCpmIttLoadCount + HighCpmRvLoadCount > 0;

    /// <summary>Updates the interstitial quality score: it starts at 100, loses 2 for each failure and gains 4 for each success.</summary>
    public void LogIttFeedback(bool success)
    {
        int score = IttQualityScoreInit ? IttQualityScore : 100;
        IttQualityScoreInit = true;
        IttQualityScore = Math.Clamp(score + (success ? 4 : -2), 0, 100);
    }

    /// <summary>
    /// Records the price of an advert under its category and, except for banners, also under its price class ("_high" or "_default").
    /// </summary>
    public void RecordAdRevenue(string categoryName, float observedCPM, DateTime currentTime, bool isHighCPM)
    {
        if (categoryName != "banner")
        {
            RecordAdRevenueDetailed(categoryName + (isHighCPM ? "_high" : "_default"), observedCPM, currentTime);
        }

        RecordAdRevenueDetailed(categoryName, observedCPM, currentTime);
    }

    public void RecordAdRevenueDetailed(string categoryName, float observedCPM, DateTime currentTime)
    {
        if (!AdRevenueRecords.TryGetValue(categoryName, out var category))
        {
            AdRevenueRecords[categoryName] = category = new AdRevenueRecords();
        }

        category.Records.Add(new AdRevenueRecord { ObservedCpm = observedCPM, RecordedOn = Timestamp.FromDateTime(currentTime) });
        int limit = Math.Max(ServiceLocator.RemoteConfiguration.GetInt("ad_cpm_samples", 50), 0);
        while (category.Records.Count > limit)
        {
            category.Records.RemoveAt(0);
        }
    }

    /// <summary>Returns the average of the oldest recorded prices, or 0 if there are none. Uses at least one sample.</summary>
    public float GetAverageCPM(string categoryName, int maxSamples) =>
        AdRevenueRecords.TryGetValue(categoryName, out var category)
            ? category.Records.Take(Math.Max(maxSamples, 1)).Select(r => r.ObservedCpm).DefaultIfEmpty(0).Average()
            : 0;
}
