/*
 * Adds typed properties for the content services to the locator. Set Manifest before calling
 * ManifestManager.LoadFileDefinedInManifest, which reads it from here.
 */
namespace Studio.Game;

public static partial class ServiceLocator
{
    public static EntityTemplateManager GlobalEntityTemplateManager { get => Get<EntityTemplateManager>(); set => Set(value); }

    public static ManifestManager Manifest { get => Get<ManifestManager>(); set => Set(value); }

    /// <summary>
    /// Stored and fetched by the interface type, not by that of the implementation.
    /// </summary>
    public static ILocalizationManager LocalizationManager { get => Get<ILocalizationManager>(); set => Set(value); }

    public static FontManager Fonts { get => Get<FontManager>(); set => Set(value); }
}
