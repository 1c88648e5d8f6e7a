/*
 * Asserts the initial values once more after LogPlayerStateDependencyAction, whose awaited work
 * and session start come after its own call of the same method. It then completes synchronously.
 */
namespace Studio.Game;

/// <summary>Gives the player the initial amount of each resource.</summary>
public sealed class InitializeResourcesDependencyAction : BaseDependencyAction
{
    public override List<Type> GetDependencies() =>
    [
        typeof(LogPlayerStateDependencyAction),
        typeof(RemoteConfigurationInitDependencyAction),
    ];

    public override string GetDescription() => Loc.alize(LocalizationSheet.System, "loading_init_resources");

    public override Task Execute()
    {
        GameState.Player.AssertAllResourceInitialValues();
        OnComplete();
        return Task.CompletedTask;
    }
}
