namespace Studio.Game;

/// <summary>The names of the advert formats in analytics.</summary>
public static class ProviderConstants
{
    public const string Interstitial = "INTERSTITIAL";
    public const string Rewarded = "REWARDED";
    public const string Banner = "BANNER";
    public const string MRec = "MREC";
    public const string AppOpen = "APP_OPEN";
}
