using Studio.Engine;
using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>
/// The game that the gallery shows its scenes in, to be played: the screen's layers, content, texts and a player, but no services.
/// </summary>
internal class ScreenGame : TouchedGame
{
    private readonly SampleGame _sample;

    /// <param name="templates">In place of the game's own content, and with a new player: these beside those of <see cref="PlayerGame"/>.</param>
    public ScreenGame(params (string Name, EntityTemplate Template)[] templates)
    {
        Host = new HeadlessHost(108, 192);
        Engine = new EngineApp(Host) { Random = new Random(1), FramesPerDrawing = 10 };
        Engine.Log.ToConsole = false;
        Engine.Layouts.Types.Add(typeof(MainGame).Assembly);
        Engine.Layouts.Types.Add(typeof(ScreenGame).Assembly);
        _sample = new SampleGame(Engine, content: templates.Length == 0 ? null : TestLibrary.Create([.. PlayerGame.Content, .. templates]));
        Game = _sample.Game;
        Log = new LogLines(Game);
        ServiceLocator.ViewEvents.OnAnyEvent += Events.Add;
        Engine.Ticked += () =>
        {
            // What the game's main loop does.
            ServiceLocator.Time.Update();
            if (Engine.Input.Take(Key.Escape))
            {
                UI.OnEscapePressed();
            }
        };
    }

    /// <summary>What the game has told its tutorials.</summary>
    public List<ViewEvent> Events { get; } = [];

    /// <summary>Makes a widget in the middle of the screen.</summary>
    /// <param name="layout">Where it is not in a file of its name.</param>
    public T Make<T>(string? layout = null) where T : Component
    {
        var widget = Do(() => Engine.Layouts.Create<T>("UI/Widgets/" + (layout ?? typeof(T).Name), UI.SceneCanvas));
        Assert.Empty(Engine.Layouts.Problems);
        return widget;
    }

    public override void Dispose()
    {
        _sample.Dispose();
        Engine.Dispose();
    }
}
