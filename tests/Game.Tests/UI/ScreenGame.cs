using System.Numerics;
using Studio.Engine;

namespace Studio.Game.Tests;

/// <summary>A game with a small screen, its layers and the app's English texts, and fingers to touch it.</summary>
internal sealed class ScreenGame : IDisposable
{
    public ScreenGame(int seed = 1)
    {
        Engine = new EngineApp(Host) { Random = new Random(seed) };
        Engine.Log.ToConsole = false;
        Engine.Layouts.Types.Add(typeof(EntityTemplate).Assembly);
        Engine.Layouts.Types.Add(typeof(ScreenGame).Assembly);
        Game = new GameApp(Engine);
        Log = new LogLines(Game);
        ServiceLocator.ViewEvents = new ViewEventBus();
        ServiceLocator.Preferences = new PlayerPreferencesManager();
        var texts = new EditorLocalizationManager();
        texts.Init().GetAwaiter().GetResult();
        ServiceLocator.LocalizationManager = texts;
        ServiceLocator.ViewEvents.OnAnyEvent += evt => Events.Add(evt);
        Game.Do(() =>
        {
            SceneBindings.Create();
            ServiceLocator.UI = new UIManager();
            ServiceLocator.UI.Init();
        });
        Engine.Ticked += () =>
        {
            // What the game's main loop does with the back key.
            if (Engine.Input.Take(Key.Escape))
            {
                UI.OnEscapePressed();
            }
        };
    }

    public HeadlessHost Host { get; } = new(108, 192);

    public EngineApp Engine { get; }

    public GameApp Game { get; }

    public LogLines Log { get; }

    public List<ViewEvent> Events { get; } = [];

    public UIManager UI => ServiceLocator.UI;

    /// <summary>What went wrong in the game or below it.</summary>
    public IEnumerable<string> Errors => Log.Errors.Concat(Engine.Log.Errors);

    /// <summary>The topmost dialog.</summary>
    public BaseDialog? Top => UI.DialogSortOrder.Select(layer => UI.CurrentlyDisplayedDialogs.GetValueOrDefault(layer)).FirstOrDefault(dialog => dialog.Exists());

    /// <summary>Opens a dialog and waits until it can be touched.</summary>
    public T Open<T>(Func<T> display)
    {
        var answer = Game.Do(display);
        Run(0.5);
        return answer;
    }

    public void Run(double seconds) => Game.Advance(seconds);

    public void PressBack()
    {
        Host.PostKey(Key.Escape);
        Run(0.05);
    }

    /// <summary>Touches the middle of an object with so many fingers in one frame.</summary>
    public void Tap(SceneObject target, int fingers = 1)
    {
        var corners = target.Transform.WorldCorners();
        var middle = (corners[0] + corners[2]) / 2;
        TapAt(middle.X, middle.Y, fingers);
    }

    /// <summary>Touches a place of the screen, seen from its middle.</summary>
    public void TapAt(float x, float y, int fingers = 1)
    {
        var (scale, origin) = Engine.View;
        var pixel = new Vector2(origin.X + x * scale, origin.Y - y * scale);
        foreach (var kind in new[] { HostEventKind.PointerDown, HostEventKind.PointerUp })
        {
            for (int finger = 1; finger <= fingers; finger++)
            {
                Host.Post(new HostEvent(kind, finger, pixel));
            }
        }

        Run(0.05);
    }

    public void Dispose()
    {
        Game.Dispose();
        Engine.Dispose();
    }
}
