namespace Studio.Game;

/// <summary>Brings the texts of the player's language.</summary>
public sealed class LocalizationInitDependencyAction : BaseDiskDependencyAction
{
    public override List<Type> GetDependencies() =>
    [
        typeof(IdentifyPlayerDependencyAction),
        typeof(ManifestLoadDependencyAction),
        typeof(RemoteConfigurationInitDependencyAction),
    ];

    public override string GetDescription() => Loc.alize(LocalizationSheet.System, "loading_init_localization");

    public override Task Execute() => RunOnDisk(ServiceLocator.LocalizationManager.Init, "Failed to initialize localization");
}
