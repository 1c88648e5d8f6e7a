/*
 * Checks once whether a network is available and completes either way, so being offline is only
 * logged here. ServiceDiscoveryDependencyAction, which depends on this step, fails later if its
 * own request doesn't succeed.
 */
using System.Net.NetworkInformation;

namespace Studio.Game;

/// <summary>Logs an error if the device is offline.</summary>
public sealed class EngineInitDependencyAction : BaseDependencyAction
{
    private static readonly Logger _log = Logger.For<EngineInitDependencyAction>();

    public override List<Type> GetDependencies() => [typeof(BootstrapDependencyAction)];

    public override string GetDescription() => Loc.alize(LocalizationSheet.System, "loading_init_engine");

    public override Task Execute()
    {
        if (!NetworkInterface.GetIsNetworkAvailable())
        {
            _log.Error("Failed to reach internet during init NotReachable");
        }

        OnComplete();
        return Task.CompletedTask;
    }
}
