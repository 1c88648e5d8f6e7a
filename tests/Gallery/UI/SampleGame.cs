using Studio.Engine;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>The layers of a game with the app's texts, for scenes that show dialogs and screens as players see them.</summary>
internal static class SampleGame
{
    /// <summary>Puts the sample lobby in place and opens a dialog above it.</summary>
    public static void OverLobby(Action open)
    {
        Start();
        EngineApp.Current.Layouts.Create("UI/Sample/Lobby", ServiceLocator.UI.SceneCanvas);
        open();
    }

    public static void Start()
    {
        _ = new GameApp(EngineApp.Current);
        ServiceLocator.ViewEvents = new ViewEventBus();
        ServiceLocator.Preferences = new PlayerPreferencesManager();
        ServiceLocator.LocalizationManager = new EditorLocalizationManager();
        ServiceLocator.LocalizationManager.Init().GetAwaiter().GetResult();
        SceneBindings.Create();
        ServiceLocator.UI = new UIManager();
        ServiceLocator.UI.Init();
    }
}
