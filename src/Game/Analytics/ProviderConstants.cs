namespace Studio.Game;

/// <summary>What analytics call the formats of adverts.</summary>
public static class ProviderConstants
{
    public const string Interstitial = "INTERSTITIAL";
    public const string Rewarded = "REWARDED";
    public const string Banner = "BANNER";
    public const string MRec = "MREC";
    public const string AppOpen = "APP_OPEN";
}
