using Studio.Engine;
using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>
/// The game in which the gallery shows its scenes, for interactive tests. It has the screen's layers, content, texts and a player, but no services.
/// </summary>
internal class ScreenGame : TouchedGame
{
    private readonly SampleGame _sample;

    /// <param name="templates">
    /// If given, these templates and those of <see cref="PlayerGame"/> replace the shipped content, and the player is a new one.
    /// </param>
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
            // Normally done by the game's main loop.
            ServiceLocator.Time.Update();
            if (Engine.Input.Take(Key.Escape))
            {
                UI.OnEscapePressed();
            }
        };
    }

    /// <summary>The view events raised so far, to which tutorials react.</summary>
    public List<ViewEvent> Events { get; } = [];

    /// <summary>Creates a widget in the middle of the screen.</summary>
    /// <param name="layout">The layout file, if its name differs from that of the class.</param>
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
