/*
 * Exposes services as typed static properties that pass reads to Get or Own and assignments to
 * Set. ViewRequirements has no setter, so it can't be replaced through its property.
 */
namespace Studio.Game;

public static partial class ServiceLocator
{
    public static PlayerPreferencesManager Preferences { get => Get<PlayerPreferencesManager>(); set => Set(value); }

    public static SoundManager Sound { get => Get<SoundManager>(); set => Set(value); }

    public static AssetManager AssetManager { get => Own<AssetManager>(); set => Set(value); }

    public static ViewRequirementsManager ViewRequirements => Own<ViewRequirementsManager>();

    public static UIManager UI { get => Get<UIManager>(); set => Set(value); }

    public static FeatureManager Features { get => Get<FeatureManager>(); set => Set(value); }
}
