/*
 * Loads the full fonts once the texts are ready. The bootstrap step has already called EarlyInit
 * with the locale of that moment; the locale is read again here, after the player's record has
 * been loaded.
 */
namespace Studio.Game;

/// <summary>Loads the fonts of the player's language.</summary>
public sealed class FontsInitDependencyAction : BaseDependencyAction
{
    public override List<Type> GetDependencies() => [typeof(BootstrapDependencyAction), typeof(LocalizationInitDependencyAction)];

    public override string GetDescription() => Loc.alize(LocalizationSheet.System, "loading_init_fonts");

    public override async Task Execute()
    {
        if (await ServiceLocator.Fonts.Init(ServiceLocator.Preferences.Locale))
        {
            OnComplete();
        }
        else
        {
            OnFailed("Failed to initialize fonts", PanicSolution.Restart);
        }
    }
}
