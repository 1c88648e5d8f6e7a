/*
 * Sets up logging and the environment, creates the services, then loads the early texts and after
 * them the early fonts. If either load fails, the step ends with a restart and nothing after it
 * runs.
 */
namespace Studio.Game;

/// <summary>Creates the first managers, and loads the texts and fonts of the loading screen.</summary>
public sealed class BootstrapDependencyAction : BaseDependencyAction
{
    public override string GetDescription() => "";

    public override async Task Execute()
    {
        LoggingConfigurationManager.EarlyConfigure();
        Environment.Load();
        LoggingConfigurationManager.ConfigureLogging();
        var environment = Environment.Current;
        // The warm-up runs in the background and isn't awaited, so it doesn't delay the loading
        // screen.
        Task.Run(() => PlayerPayload.WarmUp(environment)).WrapErrors();
        ServiceLocator.Bootstrap();
        // Clearing the flag keeps a later run of this step from counting another application
        // start.
        if (GameState.IsInitialAppLoad)
        {
            GameState.IsInitialAppLoad = false;
            Stats.Count(StatsAction.application_start);
        }

        if (!await ServiceLocator.LocalizationManager.EarlyInit(GameApp.Current.DataFolder))
        {
            OnFailed("Failed to early initialize localization manager", PanicSolution.Restart);
            return;
        }

        if (!await ServiceLocator.Fonts.EarlyInit(ServiceLocator.Preferences.Locale))
        {
            OnFailed("Failed to early initialize font manager", PanicSolution.Restart);
            return;
        }

        OnComplete();
    }
}
