namespace Studio.Game;

/// <summary>Starts loading the settings and experiments that the services choose.</summary>
public sealed class RemoteConfigurationInitDependencyAction : BaseDependencyAction
{
    public override List<Type> GetDependencies() =>
    [
        typeof(ServiceDiscoveryDependencyAction),
        typeof(FirebaseInitDependencyAction),
        typeof(EntityTemplateInitDependencyAction),
    ];

    public override string GetDescription() => Loc.alize(LocalizationSheet.System, "loading_init_remote_configuration");

    /// <summary>Doesn't wait for the settings, so that the next steps can begin.</summary>
    public override Task Execute()
    {
        Load().WrapErrors();
        OnComplete();
        return Task.CompletedTask;
    }

    private async Task Load()
    {
        if (!await ServiceLocator.RemoteConfiguration.Init())
        {
            OnFailed("Failed to initialize remote configuration", PanicSolution.Restart);
        }
        else if (!await ServiceLocator.GlobalExperimentManager.Init())
        {
            OnFailed("Failed to initialize global experiment manager", PanicSolution.Restart);
        }
    }
}
