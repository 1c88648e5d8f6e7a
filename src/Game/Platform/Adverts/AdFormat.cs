namespace Studio.Game;

/// <summary>The kinds of adverts that a network sells.</summary>
public enum AdFormat
{
    Interstitial,
    Rewarded,
    AppOpen,
    Banner,
    MediumRectangle,
}
