/*
 * Loads the manifest from the configuration that ServiceDiscoveryDependencyAction stores in the
 * environment just before it completes. That dependency is what lets the configuration be used
 * here without a null check.
 */
namespace Studio.Game;

/// <summary>Loads the manifest with the required version of each downloadable file.</summary>
public sealed class ManifestLoadDependencyAction : BaseDependencyAction
{
    public override List<Type> GetDependencies() =>
    [
        typeof(EngineInitDependencyAction),
        typeof(BootstrapDependencyAction),
        typeof(ServiceDiscoveryDependencyAction),
    ];

    public override string GetDescription() => Loc.alize(LocalizationSheet.System, "loading_load_manifest");

    public override Task Execute() =>
        EndAs(ServiceLocator.Manifest.Init(Environment.Current.Configuration!, Environment.Current.AppVersion), "Failed to load manifest");
}
