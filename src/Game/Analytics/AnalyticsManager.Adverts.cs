namespace Studio.Game;

public sealed partial class AnalyticsManager
{
    public void SetPlayerProperty(string key, object? value)
    {
    }

    public void LogRewardedVideo(string source)
    {
    }

    public void LogInterstitial(string source)
    {
    }

    public void LogBannerImpression(string source)
    {
    }

    public void LogAdImpression(
        string source,
        string adUnitId,
        string adNetworkName,
        string country,
        string adNetworkPlacement,
        string placement,
        string creativeIdentifier,
        double revenue,
        string segmentName,
        string currency)
    {
    }
}
