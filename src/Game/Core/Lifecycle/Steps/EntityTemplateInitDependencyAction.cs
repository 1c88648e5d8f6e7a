/*
 * Passes the task that loads the templates from the data folder to EndAs, together with the
 * message for a failure. The dependencies put it after the manifest has been loaded.
 */
namespace Studio.Game;

/// <summary>Loads the content templates.</summary>
public sealed class EntityTemplateInitDependencyAction : BaseDependencyAction
{
    public override List<Type> GetDependencies() =>
    [
        typeof(EngineInitDependencyAction),
        typeof(BootstrapDependencyAction),
        typeof(ManifestLoadDependencyAction),
    ];

    public override string GetDescription() => Loc.alize(LocalizationSheet.System, "loading_init_entity_template");

    public override Task Execute() =>
        EndAs(ServiceLocator.GlobalEntityTemplateManager.Init(GameApp.Current.DataFolder), "Failed to initialize content library");
}
