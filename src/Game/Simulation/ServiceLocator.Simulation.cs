/*
 * Reads and replaces the simulation manager through the locator's shared Get and Set.
 */
namespace Studio.Game;

public static partial class ServiceLocator
{
    public static ISimulationManager SimulationManager { get => Get<ISimulationManager>(); set => Set(value); }
}
