/*
 * Loads the full texts once the player, the manifest and the remote configuration steps are done,
 * and lets EndAs end the step. Until then there are only the early texts from the bootstrap step.
 */
namespace Studio.Game;

/// <summary>Loads the texts of the player's language.</summary>
public sealed class LocalizationInitDependencyAction : BaseDependencyAction
{
    public override List<Type> GetDependencies() =>
    [
        typeof(IdentifyPlayerDependencyAction),
        typeof(ManifestLoadDependencyAction),
        typeof(RemoteConfigurationInitDependencyAction),
    ];

    public override string GetDescription() => Loc.alize(LocalizationSheet.System, "loading_init_localization");

    public override Task Execute() => EndAs(ServiceLocator.LocalizationManager.Init(), "Failed to initialize localization");
}
