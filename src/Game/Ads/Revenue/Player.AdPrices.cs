using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

// How well adverts work out with the player, and the prices that they are sold for.
public sealed partial class Player
{
    public bool HasEverLoadedHighCPM => HighCpmIttLoadCount + HighCpmRvLoadCount > 0;

    /// <summary>Follows how well interstitials work out: from 100 down by 2 for each failure, up by 4 for each success.</summary>
    public void LogIttFeedback(bool success)
    {
        int score = IttQualityScoreInit ? IttQualityScore : 100;
        IttQualityScoreInit = true;
        IttQualityScore = Math.Clamp(score + (success ? 4 : -2), 0, 100);
    }

    /// <summary>Keeps the price that an advert was sold for, under its category and, except for banners, under its kind within it.</summary>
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

    /// <summary>The mean of the oldest prices that are kept, at least one; 0 when there are none.</summary>
    public float GetAverageCPM(string categoryName, int maxSamples) =>
        AdRevenueRecords.TryGetValue(categoryName, out var category)
            ? category.Records.Take(Math.Max(maxSamples, 1)).Select(r => r.ObservedCpm).DefaultIfEmpty(0).Average()
            : 0;
}
