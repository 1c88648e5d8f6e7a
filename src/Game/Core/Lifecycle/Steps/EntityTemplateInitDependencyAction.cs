namespace Studio.Game;

/// <summary>Opens the content.</summary>
public sealed class EntityTemplateInitDependencyAction : BaseDiskDependencyAction
{
    public override List<Type> GetDependencies() =>
    [
        typeof(EngineInitDependencyAction),
        typeof(BootstrapDependencyAction),
        typeof(ManifestLoadDependencyAction),
    ];

    public override string GetDescription() => Loc.alize(LocalizationSheet.System, "loading_init_entity_template");

    public override async Task Execute()
    {
        var templates = ServiceLocator.GlobalEntityTemplateManager;
        await RunOnDisk(() => templates.Init(GameApp.Current.DataFolder), "Failed to initialize content library");
    }
}
