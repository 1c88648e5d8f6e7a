using Studio.Engine;

namespace Studio.Game.Tests;

/// <summary>A game with a screen and a new player, for tutorials.</summary>
internal sealed class TutorialGame : IDisposable
{
    private readonly ScreenGame _screen = new();

    /// <param name="content">The templates, or none for the game's own.</param>
    public TutorialGame(params (string Name, EntityTemplate Template)[] content)
    {
        Environment.Load("version=1.2.3");
        ServiceLocator.Time = new TimeManager();
        ServiceLocator.Analytics = new AnalyticsManager();
        ServiceLocator.SimulationManager = new LocalSimulationManager();
        if (content.Length > 0)
        {
            TestLibrary.Load([.. PlayerGame.Content, .. content]);
        }
        else
        {
            ServiceLocator.GlobalEntityTemplateManager = new EntityTemplateManager();
            ServiceLocator.GlobalEntityTemplateManager.Open(
                Directory.EnumerateFiles(CompiledContent.NetworkFolder, "GameData-*.bin", SearchOption.AllDirectories).MaxBy(File.GetLastWriteTimeUtc)!);
        }

        Screen.Game.Do(() => GameState.Player = ServiceLocator.SimulationManager.Init(1, "1.2.3", new TestCloud().Connect("1.2.3")).GetAwaiter().GetResult().PlayerState!);
        if (content.Length > 0)
        {
            GameState.Player.Tuning.ActiveUxScriptSeries.Add("");
        }

        Scripts.Init();
        Screen.Log.Clear();
    }

    public ScreenGame Screen => _screen;

    public UXScriptManager Scripts => ServiceLocator.UXScripts;

    /// <summary>A script that starts in the lobby.</summary>
    public static EntityTemplate Script(int id, params UXScriptAction[] actions) => new()
    {
        EntityTemplateId = id,
        Tags = { EntityTag.Uxscript },
        Components = new()
        {
            Uxscript = new()
            {
                Contexts = { new UxScriptComponentContext { Context = UxScriptContext.LobbyScreenContext } },
                States = { new UXScriptState { Actions = { actions } } },
            },
        },
    };

    public static UXScriptViewEventCriteria On(string name, string criteria = "") =>
        new() { Events = { new UXScriptValidViewEvent { EventName = name, EventCriteria = criteria } } };

    /// <summary>Puts a button on the screen that tutorials can point at.</summary>
    public (UXHighlightableElement Mark, GameButton Button) AddButton(string name, float y = 0) => Screen.Game.Do(() =>
    {
        var mark = new SceneObject(name, Screen.Engine.Scene);
        mark.SetActive(false);
        mark.SetParent(Screen.UI.SceneCanvas);
        mark.Transform.SetSize(new(300, 120));
        mark.Transform.AnchoredPosition = new(0, y);
        mark.AddComponent<UXHighlightableElement>().HighlightKey = name;
        var button = new SceneObject("Button", Screen.Engine.Scene);
        button.SetParent(mark);
        button.Transform.Stretch();
        button.AddComponent<Panel>();
        button.AddComponent<GameButton>().EventButtonID = name;
        mark.SetActive(true);
        return (mark.GetComponent<UXHighlightableElement>()!, button.GetComponent<GameButton>()!);
    });

    public bool EnterLobby()
    {
        bool isStarted = Screen.Game.Do(() => Scripts.LookForAndStartScripts(UxScriptContext.LobbyScreenContext));
        Screen.Run(0.5);
        return isStarted;
    }

    public void Dispose() => Screen.Dispose();
}
