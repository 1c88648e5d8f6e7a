namespace Studio.Game;

/// <summary>The videos that pay for things in the shop.</summary>
public static class ShopVideo
{
    /// <summary>True when the player has watched one to its end, or skipped it. Says so when there is none.</summary>
    /// <param name="source">Where, for analytics.</param>
    /// <param name="currency">What is promised, if it is a currency, and how much of it.</param>
    public static async Task<bool> Watch(string source, string? currency = null, int amount = -1, bool tryUseSkipIts = true)
    {
        if (!ServiceLocator.Ads.IsRewardedVideoAvailable() && !(tryUseSkipIts && SkipIts.CanSkip))
        {
            await AlertDialog.Display(Loc.alize("ad_failed_title"), Loc.alize("ad_failed_body"), systemLayer: true);
            return false;
        }

        return (await SpawnRewardedVideo.Spawn(new(source), source, currency, amount, tryUseSkipIts)).ShouldReward;
    }
}
