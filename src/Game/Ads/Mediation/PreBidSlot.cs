namespace Studio.Game;

/// <summary>A type of ad slot that is offered to a buyer before the auction.</summary>
/// <param name="Name">The name of the slot in the settings.</param>
/// <param name="Label">The name of the slot in logs.</param>
internal sealed record PreBidSlot(AdFormat Format, string Name, string Label, int Width, int Height)
{
    public static readonly PreBidSlot Banner = new(AdFormat.Banner, "banner", "banner", 320, 50);
    public static readonly PreBidSlot BannerTablet = new(AdFormat.Banner, "banner_tablet", "banner", 728, 90);
    public static readonly PreBidSlot VideoInterstitial = new(AdFormat.Interstitial, "video_interstitial", "video interstitial", 320, 480);
    public static readonly PreBidSlot RewardedVideo = new(AdFormat.Rewarded, "rewarded_video", "rewarded video", 320, 480);
}
