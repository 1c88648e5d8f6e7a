namespace Studio.Game;

/// <summary>The videos that pay for things in the shop.</summary>
public static class ShopVideo
{
    /// <summary>True when the player has watched one to its end. Says so when there is none.</summary>
    public static async Task<bool> Watch(string source)
    {
        if (!ServiceLocator.Ads.IsRewardedVideoAvailable())
        {
            await AlertDialog.Display(Loc.alize("ad_failed_title"), Loc.alize("ad_failed_body"), systemLayer: true);
            return false;
        }

        return (await SpawnRewardedVideo.Spawn(new(source), source, null, -1, tryUseSkipIts: true)).ShouldReward;
    }
}
