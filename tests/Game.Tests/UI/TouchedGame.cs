using System.Diagnostics;
using System.Numerics;
using Studio.Engine;

namespace Studio.Game.Tests;

/// <summary>
/// A game on a small display in memory, with methods to use it as a player does. Objects are identified by their id in the layout; if several have
/// the same id, the topmost is used.
/// </summary>
internal abstract class TouchedGame : IDisposable
{
    private const int RealSeconds = 5;

    public HeadlessHost Host { get; protected set; } = null!;

    public EngineApp Engine { get; protected set; } = null!;

    public GameApp Game { get; protected set; } = null!;

    public LogLines Log { get; protected set; } = null!;

    public UIManager UI => ServiceLocator.UI;

    /// <summary>All errors that were logged.</summary>
    public IEnumerable<string> Errors => Log.Errors.Concat(Engine.Log.Errors);

    /// <summary>The topmost dialog.</summary>
    public BaseDialog? Top => UI.DialogSortOrder.Select(layer => UI.CurrentlyDisplayedDialogs.GetValueOrDefault(layer)).FirstOrDefault(dialog => dialog.Exists());

    /// <summary>The screen below all dialogs.</summary>
    public ScreenView? View => UI.ActiveScreen;

    /// <summary>Returns the middle of an object, relative to the middle of the screen.</summary>
    public static Vector2 MiddleOf(SceneObject part)
    {
        var corners = part.Transform.WorldCorners();
        return new Vector2(corners[0].X + corners[2].X, corners[0].Y + corners[2].Y) / 2;
    }

    public T Do<T>(Func<T> action) => Game.Do(action);

    public void Do(Action action) => Game.Do(action);

    /// <summary>Starts a task, and runs the game until it has completed.</summary>
    public T Finish<T>(Func<Task<T>> begin)
    {
        var task = Do(begin);
        WaitUntil(() => task.IsCompleted);
        return task.GetAwaiter().GetResult();
    }

    /// <inheritdoc cref="Finish{T}(Func{Task{T}})"/>
    public void Finish(Func<Task> begin) => Finish(async () =>
    {
        await begin();
        return true;
    });

    /// <summary>Opens a dialog or a scene of the gallery, and waits until it is shown.</summary>
    public T Open<T>(Func<T> display)
    {
        var answer = Game.Do(display);
        Run(0.5);
        return answer;
    }

    /// <inheritdoc cref="Open{T}(Func{T})"/>
    public void Open(Action display) => Open(() =>
    {
        display();
        return true;
    });

    /// <summary>Runs the game for this many seconds.</summary>
    public void Run(double seconds) => Game.Advance(seconds);

    /// <summary>
    /// Runs frames until the condition is met. Also waits for a few real seconds, because some work runs outside of the frames, such as decoding
    /// pictures.
    /// </summary>
    public virtual void WaitUntil(Func<bool> condition, double maxSeconds = 60, string what = "It did not happen")
    {
        var real = Stopwatch.StartNew();
        for (double passed = 0; !condition() && (passed < maxSeconds || real.Elapsed.TotalSeconds < RealSeconds); passed += 0.05)
        {
            Run(0.05);
            if (passed > maxSeconds / 2)
            {
                Thread.Sleep(1);
            }
        }

        if (!condition())
        {
            Assert.Fail($"{what} within {maxSeconds} s. {DescribeScreen()} {string.Join('\n', Log)}");
        }
    }

    /// <summary>Waits until a screen is fully shown.</summary>
    public T WaitFor<T>() where T : ScreenView
    {
        WaitUntil(() => View is T { State: ScreenState.Shown }, what: $"No {typeof(T).Name} comes");
        return (T)View!;
    }

    /// <summary>Returns the visible component of this type. If there are several, returns the topmost.</summary>
    public T Find<T>() where T : Component => FindAll<T>() is [.., var last] ? last : throw new InvalidOperationException($"No {typeof(T).Name} is seen.");

    public IReadOnlyList<T> FindAll<T>() where T : Component =>
        [.. Engine.Scene.Roots.SelectMany(root => root.GetComponentsInChildren<T>()).Where(part => part.SceneObject.ActiveInHierarchy)];

    /// <summary>Returns the visible object with this id, or null.</summary>
    public SceneObject? Find(string id) => Engine.Scene.Roots.SelectMany(root => root.Subtree(false)).LastOrDefault(node => node.Name == id && node.ActiveInHierarchy);

    /// <summary>Returns the text of the label with this id.</summary>
    public string Text(string id) => Find(id)?.GetComponentInChildren<Label>()?.Text ?? throw new InvalidOperationException($"No text '{id}' is seen.");

    /// <summary>Waits until the middle of an object can be reached, and taps it after a human reaction time.</summary>
    public void Tap(string id, int times = 1)
    {
        var place = Vector2.Zero;
        WaitUntil(() => CanReach(id, out place), 20, $"'{id}' can't be reached");
        Run(0.5);
        WaitUntil(() => CanReach(id, out place), 20, $"'{id}' can't be reached");
        TapAt(place, times);
    }

    /// <summary>
    /// Taps the middle of an object with this many fingers in one frame, even if something covers it. Waits for a moment first, in case the cover is
    /// just disappearing.
    /// </summary>
    public void Tap(SceneObject target, int fingers = 1)
    {
        for (int tries = 0; tries < 20 && !Do(() => IsOnTop(target)); tries++)
        {
            Run(0.05);
        }

        TapAt(MiddleOf(target), fingers: fingers);
        Run(0.2);
    }

    /// <summary>Taps a position relative to the middle of the screen, whatever is there.</summary>
    public void TapAt(Vector2 place, int times = 1, int fingers = 1)
    {
        for (int i = 0; i < times; i++)
        {
            TapTogether([.. Enumerable.Repeat(place, fingers)]);
        }
    }

    /// <summary>Taps the position of an object.</summary>
    public void TapAt(Vector3 position) => TapAt(new Vector2(position.X, position.Y));

    /// <summary>Taps several objects in one frame, with one finger each.</summary>
    public void TapTogether(params string[] ids) =>
        TapTogether([.. ids.Select(id => MiddleOf(Find(id) ?? throw new InvalidOperationException($"No '{id}' is seen.")))]);

    /// <summary>Taps the first of these objects that can be reached. Returns false if there is none, or if it disappears before the tap.</summary>
    public bool TapAny(params string[] ids)
    {
        if (ids.FirstOrDefault(CanReach) is not { } found)
        {
            return false;
        }

        var part = Find(found);
        Run(0.5);
        if (!CanReach(found, out var place) || !ReferenceEquals(Find(found), part))
        {
            return false;
        }

        TapAt(place);
        return true;
    }

    /// <summary>Types into the input field with this id.</summary>
    public void Type(string id, string text)
    {
        Tap(id);
        Host.PostText(text);
        Run(0.05);
    }

    /// <summary>Scrolls the lobby's cards until one of this type is in front. As after a touch, they no longer scroll automatically.</summary>
    public void TurnCardsTo(CarouselItemType type) => Do(() =>
    {
        var cards = Find<LobbyCarouselView>();
        cards.ToggleAutoScroll(false);
        cards.ScrollToItemType(type.Name);
    });

    public void PressBack()
    {
        Host.PostKey(Key.Escape);
        Run(0.05);
    }

    public abstract void Dispose();

    /// <summary>Describes the screen, for the error message when a test times out.</summary>
    protected string DescribeScreen() => Game.Do(() =>
    {
        var view = View;
        string table = view is GameScreenView { Visit: { } visit } ? $", {visit.Turn.Status}, at work: {visit.Work}, complete: {visit.Handler.IsMatchComplete}" : "";
        return $"{view} is {view?.State}{table}; {Top?.ToString() ?? "no dialog"}; tutorial {ServiceLocator.UXScripts.ActiveScript?.EntityTemplateId}.";
    });

    /// <summary>Returns true if a tap on the middle of the object would reach it.</summary>
    public bool CanReach(string id) => CanReach(id, out _);

    private bool CanReach(string id, out Vector2 place)
    {
        var middle = Vector2.Zero;
        bool isReached = Game.Do(() =>
        {
            if (Find(id) is not { } part)
            {
                return false;
            }

            middle = MiddleOf(part);
            return IsOnTop(part);
        });
        place = middle;
        return isReached;
    }

    /// <summary>Returns true if a tap on the middle of the object would reach it or one of its children.</summary>
    public bool IsOnTop(SceneObject part)
    {
        var touched = Engine.Input.ObjectAt(MiddleOf(part));
        while (touched is not null && touched != part)
        {
            touched = touched.Parent;
        }

        return touched is not null;
    }

    /// <summary>Moves the mouse to the middle of an object.</summary>
    public void PointAt(SceneObject target)
    {
        Host.Post(new HostEvent(HostEventKind.PointerMove, 0, PixelOf(MiddleOf(target))));
        Run(0.05);
    }

    public void TapTogether(IReadOnlyList<Vector2> places)
    {
        foreach (var kind in new[] { HostEventKind.PointerDown, HostEventKind.PointerUp })
        {
            for (int finger = 0; finger < places.Count; finger++)
            {
                Host.Post(new HostEvent(kind, finger + 1, PixelOf(places[finger])));
            }
        }

        Run(0.05);
    }

    private Vector2 PixelOf(Vector2 place)
    {
        var (scale, origin) = Engine.View;
        return new Vector2(origin.X + place.X * scale, origin.Y - place.Y * scale);
    }
}
