namespace Studio.Game;

/// <summary>Learns which version of each downloadable file is wanted.</summary>
public sealed class ManifestLoadDependencyAction : BaseDiskDependencyAction
{
    public override List<Type> GetDependencies() =>
    [
        typeof(EngineInitDependencyAction),
        typeof(BootstrapDependencyAction),
        typeof(ServiceDiscoveryDependencyAction),
    ];

    public override string GetDescription() => Loc.alize(LocalizationSheet.System, "loading_load_manifest");

    public override async Task Execute()
    {
        await RunOnDisk(
            () => ServiceLocator.Manifest.Init(Environment.Current.Configuration!, Environment.Current.AppVersion),
            "Failed to load manifest");
    }
}
