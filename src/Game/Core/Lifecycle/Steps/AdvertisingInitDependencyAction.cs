/*
 * Prepares adverts during the start and holds the step open for a while if an advert is to be
 * shown right after loading.
 */
namespace Studio.Game;

/// <summary>Initializes adverts.</summary>
public sealed class AdvertisingInitDependencyAction : BaseDependencyAction
{
    /// <summary>The longest time that the start waits for an advert, in tenths of a second.</summary>
    private const int LongestWaitTenths = 50;

    public override List<Type> GetDependencies() =>
    [
        typeof(IdentifyPlayerDependencyAction),
        typeof(ComplianceInitDependencyAction),
        typeof(RemoteConfigurationInitDependencyAction),
    ];

    public override string GetDescription() => Loc.alize(LocalizationSheet.System, "loading_init_advertising");

    public override async Task Execute()
    {
        if (!await ServiceLocator.Ads.Init())
        {
            OnFailed("Ad Mediation Init Failed", PanicSolution.Restart);
            // Without this return, the step would also report completion after its failure.
            return;
        }

        if (GameState.Player.GetExperimentVariant("app_open_ads", 0) == AppOpenAdverts.AtStart)
        {
            // Checks every 100 ms, at most 50 times, so about 5 seconds. If no advert is ready by
            // then, the step still completes.
            for (int tenths = 0; tenths < LongestWaitTenths && !ServiceLocator.Ads.IsInterstitialReady(); tenths++)
            {
                await GameApp.Current.Waits.Milliseconds(100);
            }
        }

        await MainAdBanner.Create();
        OnComplete();
    }
}
