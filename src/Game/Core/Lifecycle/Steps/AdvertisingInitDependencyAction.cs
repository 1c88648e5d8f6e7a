namespace Studio.Game;

/// <summary>Gets adverts ready.</summary>
public sealed class AdvertisingInitDependencyAction : BaseDependencyAction
{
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
            return;
        }

        if (GameState.Player.GetExperimentVariant("app_open_ads", 0) == 4)
        {
            while (!ServiceLocator.Ads.IsInterstitialReady())
            {
                await GameApp.Current.Waits.Milliseconds(100);
            }
        }

        OnComplete();
    }
}
