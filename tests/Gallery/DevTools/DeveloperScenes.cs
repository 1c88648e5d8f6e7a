/*
 * Opens the developer dialogs over the lobby. The scenes hand a dialog's display method to one of
 * the two Show overloads, which first turns off the release flag in the app's settings and then
 * opens the lobby with the dialog. DeveloperDoor does the same by hand, but opens the ordinary
 * settings.
 */
using Studio.Game;

namespace Studio.Gallery;

/// <summary>The developer tools.</summary>
public static class DeveloperScenes
{
    public static void DeveloperTools() => Show(DeveloperSettingsDialog.Display);

    public static void DeveloperLog()
    {
        // The spooler is initialized before the first line is logged, and the lines are logged
        // before the dialog that lists them opens.
        LogSpooler.Init();
        foreach (string line in new[] { "The first line", "A longer one that tells of something that went wrong, and goes on and on until it needs a second line", "The last one" })
        {
            LogSpooler.Log(line + "\n", "", LogType.Error);
        }

        Show(DebugLogDialog.Display);
    }

    public static void DeveloperConsent() => Show(ComplianceTestDialog.Display);

    public static void DeveloperLanguages() => Show(LocaleTestDialog.Display);

    public static async Task DeveloperTexts()
    {
        DeveloperLanguages();
        await Touch.Wait(0.6);
        await Touch.Click("ModeButton");
    }

    public static void DeveloperMessages() => Show(PNTestDialog.Display);

    public static void DeveloperSounds() => Show(SoundTestDialog.Display);

    public static void DeveloperTime() => Show(TimeTestDialog.Display);

    public static void DeveloperAdverts() => Show(AdsTestDialog.Display);

    public static void DeveloperService() => Show(LocalSocialDialog.Display);

    public static void DeveloperMatches() => Show(MatchDebugDialog.Display);

    public static void DeveloperExperiments() => Show(ExperimentOverridesDialog.Display);

    public static void DeveloperInventory() => Show(InventoryDebugDialog.Display);

    public static void DeveloperFollows() => Show(DebugFollowersDialog.Display);

    public static void DeveloperDoor()
    {
        BecomeDeveloper();
        SampleGame.OverLobby(() => SettingsDialog.Display().WrapErrors());
    }

    /// <summary>
    /// Accepts display methods that return something, and drops the result. The block body matters:
    /// with an expression body, the lambda would also fit Func&lt;T&gt;, which the compiler prefers
    /// to Action, and the method would call itself endlessly.
    /// </summary>
    private static void Show<T>(Func<T> display) => Show(() =>
    {
        display();
    });

    private static void Show(Action display)
    {
        BecomeDeveloper();
        SampleGame.OverLobby(display);
    }

    /// <summary>
    /// Replaces the app's settings with a changed copy. Nothing here sets them back, so the flag
    /// stays off after the scene.
    /// </summary>
    private static void BecomeDeveloper() => GameApp.Current.Settings = GameApp.Current.Settings with { IsReleaseBuild = false };
}
