/*
 * Lets tests run small tutorials of their own or the shipped ones. Tests build scripts with Script
 * and On, pass them to the constructor, place buttons with AddButton, and then call EnterLobby to
 * start a script. AddButton uses one name both as the highlight key and as the button's event ID,
 * so a script refers to a button by that name.
 */
using Studio.Engine;

namespace Studio.Game.Tests;

/// <summary>A new player in a lobby that only contains the objects that tutorials point at.</summary>
internal sealed class TutorialGame : ScreenGame
{
    /// <param name="content">The templates to use; none for the shipped content.</param>
    public TutorialGame(params (string Name, EntityTemplate Template)[] content)
        : base(content)
    {
        if (content.Length > 0)
        {
            GameState.Player.Tuning.ActiveUxScriptSeries.Add("");
        }

        // Init comes after the tuning is changed, and the log is cleared last, so that it only
        // holds what the test itself causes.
        Scripts.Init();
        Log.Clear();
    }

    public UXScriptManager Scripts => ServiceLocator.UXScripts;

    /// <summary>Creates a script that starts in the lobby.</summary>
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

    /// <summary>Adds a button that tutorials can point at.</summary>
    public (UXHighlightableElement Mark, GameButton Button) AddButton(string name, float y = 0) => Do(() =>
    {
        var mark = new SceneObject(name, Engine.Scene);
        // Inactive until the key, the inner button and its ID are set, so that the components do
        // not become active half configured.
        mark.SetActive(false);
        mark.SetParent(UI.SceneCanvas);
        mark.Transform.SetSize(new(300, 120));
        mark.Transform.AnchoredPosition = new(0, y);
        mark.AddComponent<UXHighlightableElement>().HighlightKey = name;
        var button = new SceneObject("Button", Engine.Scene);
        button.SetParent(mark);
        button.Transform.Stretch();
        button.AddComponent<Panel>();
        button.AddComponent<GameButton>().EventButtonID = name;
        mark.SetActive(true);
        return (mark.GetComponent<UXHighlightableElement>()!, button.GetComponent<GameButton>()!);
    });

    /// <summary>
    /// Returns whether a script was started. The half second gives its first step time to appear
    /// before the test looks at the screen.
    /// </summary>
    public bool EnterLobby()
    {
        bool isStarted = Do(() => Scripts.LookForAndStartScripts(UxScriptContext.LobbyScreenContext));
        Run(0.5);
        return isStarted;
    }
}
