namespace Studio.Game;

/// <summary>Asks for a rating until the player has given a good one. The services can increase the version of the prompt to ask again.</summary>
public abstract class BaseRateAppManager : IRateAppManager
{
    private const string Placement = "RateApp";
    private const int DefaultAppReviewVersion = 3;

    public virtual Task<bool> Init() => Task.FromResult(true);

    public virtual async Task<RateAppResult> PromptForRating()
    {
        int answered = ServiceLocator.RemoteConfiguration.GetInt("rate_app_version", DefaultAppReviewVersion) + 1;
        if (GameState.Player.GetFlag(Player.Flag_RateApp, -1) >= answered)
        {
            return RateAppResult.DidNotPrompt;
        }

        RecordForcedInterstitialViewedCommand.Create(Placement, KnownETs.FeatureRateApp).Enqueue().WrapErrors();
        if (!await RateAppSoftPromptDialog.Display())
        {
            return RateAppResult.SoftSkip;
        }

        await SetFlagCommand.Create(Player.Flag_RateApp, answered).Enqueue();
        NativePromptForRating();
        return RateAppResult.SoftAccept;
    }

    public abstract void NativePromptForRating();
}
