/*
 * Passes advert events to the analytics providers through Tell, with two extras: an interstitial
 * first leaves a breadcrumb in BugSnag, and an impression with revenue also goes to Adjust, which
 * receives neither the source nor the country.
 */
namespace Studio.Game;

public sealed partial class AnalyticsManager
{
    public void LogRewardedVideo(string source) => Tell(provider => provider.LogRewardedVideo(source));

    public void LogInterstitial(string source)
    {
        ServiceLocator.BugSnag.LogBreadCrumb("Interstitial Video Began - " + source);
        Tell(provider => provider.LogInterstitial(source));
    }

    public void LogBannerImpression(string source) => Tell(provider => provider.LogAdBar(source));

    /// <summary>Reports the revenue of an ad impression.</summary>
    /// <param name="source">One of <see cref="ProviderConstants"/>.</param>
    public void LogAdImpression(string source, AdInfo info, string country)
    {
        Tell(provider => provider.LogAdImpression(source, info, country));
        ServiceLocator.Adjust.LogAdImpression(info);
    }
}
