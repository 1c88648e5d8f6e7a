namespace Studio.Game;

/// <summary>Shows adverts. No mediation service is connected yet: a card with a countdown stands for each video.</summary>
public sealed class AdMediationManager
{
    /// <summary>There are videos to show. Tests and developers take them away.</summary>
    public bool HasVideos { get; set; } = true;

    /// <summary>Tells the service what the player earns and spends, by which it picks adverts.</summary>
    public void TrackVirtualResourceTransaction(int amount, string resourceType)
    {
    }

    /// <summary>Tells the service that the player signed in, and by what: "email", "apple" or "facebook".</summary>
    public void TrackLogin(string method)
    {
    }

    /// <summary>Tells the service that the account got another way in.</summary>
    public void TrackSignUp(string method)
    {
    }

    /// <summary>Reads the services' settings, in which those of outside offers stand, too.</summary>
    public Task<bool> Init()
    {
        var all = Json.ReadObject(GameState.RawAdPlatformConfiguration);
        var settings = (all?.SafeGetDict("applovin") ?? all)?.SafeGetDict("Android");
        if (settings?.SafeGetBool("Enabled") == true && settings.SafeGetDict("MegaRewards") is { } offers)
        {
            ServiceLocator.MegaRewards.Init(offers);
        }

        return Task.FromResult(true);
    }

    public bool IsInterstitialReady() => false;

    /// <summary>The player's experiments have come, which choose among adverts.</summary>
    public void OnPlayerExperimentsLoaded()
    {
    }

    /// <summary>Offers that only a video pays for are hidden without one.</summary>
    public bool IsRewardedVideoAvailable() => HasVideos;

    /// <summary>Shows a video; the result tells whether the player has earned something.</summary>
    public async Task<VideoAdDisplayResult> DisplayRewardedVideo()
    {
        if (!HasVideos)
        {
            return new VideoAdDisplayResult { ErrorMessage = "No videos" };
        }

        bool isOver = await VideoAdvertDialog.Display();
        return new VideoAdDisplayResult { FinishedSuccessfully = isOver, ShouldReward = isOver };
    }

    /// <summary>Shows an advert that comes between, which the player can leave at any moment.</summary>
    /// <param name="uniqueId">Names this showing to the service.</param>
    /// <param name="trigger">Where in the game it comes.</param>
    public async Task<VideoAdDisplayResult> DisplayVideoInterstitial(string uniqueId, string trigger) =>
        HasVideos
            ? new VideoAdDisplayResult { FinishedSuccessfully = await VideoAdvertDialog.Display() }
            : new VideoAdDisplayResult { ErrorMessage = "No videos" };

    /// <summary>A video that pays well enough for a large reward.</summary>
    public bool IsHighCPMRewardedAdSlotReady() => false;

    public void TearDown()
    {
    }

    /// <summary>Tells the service that the player finished a tutorial.</summary>
    public void TrackTutorialComplete()
    {
    }
}
