namespace Studio.Game;

/// <summary>Shows an advert to players who return after a while, as configured by content and experiments.</summary>
public static class AppOpenAdverts
{
    /// <summary>The experiment variant that also shows an advert when the game starts.</summary>
    public const int AtStart = 4;

    private const int WithThanks = 3;

    /// <param name="suspendDuration">How long the player was away, in seconds.</param>
    public static async Task Greet(float suspendDuration)
    {
        if (!Feature.IsUnlocked(KnownETs.FeatureAppOpenAds))
        {
            await ShowInterstitial(GameState.Player.GetExperimentVariant("app_open_ads", 0), suspendDuration);
        }
        else if (ServiceLocator.Ads.CanShowAppOpenAd(suspendDuration))
        {
            await AdvertBreak.Current.DuringLoad(async () =>
            {
                await GameApp.Current.Waits.Milliseconds(500);
                return await ServiceLocator.Ads.ShowAppOpenAdIfReady(suspendDuration);
            });
        }
    }

    /// <param name="suspendDuration">How long the player was away, in seconds, or null if the game has just started.</param>
    public static async Task ShowInterstitial(int variant, float? suspendDuration)
    {
        var player = GameState.Player;
        if (!Feature.IsUnlocked(KnownETs.FeatureAppOpenAdsItt)
            || !player.SeesAdverts
            || (suspendDuration is { } seconds && ET.Get(KnownETs.FeatureAppOpenAdsItt)?.Components?.AppOpenAd?.Allows(seconds) == false)
            || AdTuningComponent.ShouldShow(KnownETs.FeatureAppOpenAdsItt) is not { ShouldShow: true } prompt
            || !ServiceLocator.Ads.IsInterstitialReady())
        {
            return;
        }

        RecordForcedInterstitialViewedCommand.Create("", KnownETs.FeatureAppOpenAdsItt).Enqueue().WrapErrors();
        InterstitialPlanner.MarkPrompted();
        await (variant >= WithThanks ? AdBreakLoadingScreen.Display() : LoadingScreen.Display());
        await SpawnInterstitial.Spawn(prompt, Guid.NewGuid().ToString(), "app_open");
        await LoadingScreen.Hide();
    }
}
