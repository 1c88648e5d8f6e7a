using System.Diagnostics;
using System.Numerics;
using Studio.Engine;

namespace Studio.Game.Tests;

/// <summary>
/// A game on a small screen in memory, and the hand of a player. A part is named by its id in the layout; where several have it, the
/// topmost is meant.
/// </summary>
internal abstract class TouchedGame : IDisposable
{
    private const int RealSeconds = 5;

    public HeadlessHost Host { get; protected set; } = null!;

    public EngineApp Engine { get; protected set; } = null!;

    public GameApp Game { get; protected set; } = null!;

    public LogLines Log { get; protected set; } = null!;

    public UIManager UI => ServiceLocator.UI;

    /// <summary>Everything that went wrong.</summary>
    public IEnumerable<string> Errors => Log.Errors.Concat(Engine.Log.Errors);

    /// <summary>The topmost dialog.</summary>
    public BaseDialog? Top => UI.DialogSortOrder.Select(layer => UI.CurrentlyDisplayedDialogs.GetValueOrDefault(layer)).FirstOrDefault(dialog => dialog.Exists());

    /// <summary>The screen below all dialogs.</summary>
    public ScreenView? View => UI.ActiveScreen;

    /// <summary>The middle of a part, seen from that of the screen.</summary>
    public static Vector2 MiddleOf(SceneObject part)
    {
        var corners = part.Transform.WorldCorners();
        return new Vector2(corners[0].X + corners[2].X, corners[0].Y + corners[2].Y) / 2;
    }

    public T Do<T>(Func<T> action) => Game.Do(action);

    public void Do(Action action) => Game.Do(action);

    /// <summary>Begins something, and runs the game until it has ended.</summary>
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

    /// <summary>Opens a dialog or a scene of the gallery, and gives it the time to come in.</summary>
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

    /// <summary>Lets so many seconds pass.</summary>
    public void Run(double seconds) => Game.Advance(seconds);

    /// <summary>Runs frames until something is true. What is done beside the game, such as reading a picture, has some real seconds for it.</summary>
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

    /// <summary>Waits until a screen has come in.</summary>
    public T WaitFor<T>() where T : ScreenView
    {
        WaitUntil(() => View is T { State: ScreenState.Shown }, what: $"No {typeof(T).Name} comes");
        return (T)View!;
    }

    /// <summary>The component of its kind that is seen; the topmost of several.</summary>
    public T Find<T>() where T : Component => FindAll<T>() is [.., var last] ? last : throw new InvalidOperationException($"No {typeof(T).Name} is seen.");

    public IReadOnlyList<T> FindAll<T>() where T : Component =>
        [.. Engine.Scene.Roots.SelectMany(root => root.GetComponentsInChildren<T>()).Where(part => part.SceneObject.ActiveInHierarchy)];

    /// <summary>The part of that name that is seen; null when there is none.</summary>
    public SceneObject? Find(string id) => Engine.Scene.Roots.SelectMany(root => root.Subtree(false)).LastOrDefault(node => node.Name == id && node.ActiveInHierarchy);

    /// <summary>What the text of that name says.</summary>
    public string Text(string id) => Find(id)?.GetComponentInChildren<Label>()?.Text ?? throw new InvalidOperationException($"No text '{id}' is seen.");

    /// <summary>Waits until a finger can reach the middle of a part, and touches it no sooner than a person would.</summary>
    public void Tap(string id, int times = 1)
    {
        var place = Vector2.Zero;
        WaitUntil(() => CanReach(id, out place), 20, $"'{id}' can't be reached");
        Run(0.5);
        WaitUntil(() => CanReach(id, out place), 20, $"'{id}' can't be reached");
        TapAt(place, times);
    }

    /// <summary>Touches the middle of an object, whatever lies there, with so many fingers in one frame. A curtain that is just leaving goes first.</summary>
    public void Tap(SceneObject target, int fingers = 1)
    {
        for (int tries = 0; tries < 20 && !Do(() => IsOnTop(target)); tries++)
        {
            Run(0.05);
        }

        TapAt(MiddleOf(target), fingers: fingers);
        Run(0.2);
    }

    /// <summary>Touches a place of the screen, seen from its middle, whatever lies there.</summary>
    public void TapAt(Vector2 place, int times = 1, int fingers = 1)
    {
        for (int i = 0; i < times; i++)
        {
            TapTogether([.. Enumerable.Repeat(place, fingers)]);
        }
    }

    /// <summary>Touches where an object stands.</summary>
    public void TapAt(Vector3 position) => TapAt(new Vector2(position.X, position.Y));

    /// <summary>Touches several parts with a finger each, in one frame.</summary>
    public void TapTogether(params string[] ids) =>
        TapTogether([.. ids.Select(id => MiddleOf(Find(id) ?? throw new InvalidOperationException($"No '{id}' is seen.")))]);

    /// <summary>Touches the first of some parts that a finger can reach; false when there is none, or none that stays until the finger is there.</summary>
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

    /// <summary>Types into the field of that name.</summary>
    public void Type(string id, string text)
    {
        Tap(id);
        Host.PostText(text);
        Run(0.05);
    }

    /// <summary>Turns the cards of the lobby until one of this kind is in front. As under a finger, they don't pass on by themselves.</summary>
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

    /// <summary>What the player sees, for a test that waits in vain.</summary>
    protected string DescribeScreen() => Game.Do(() =>
    {
        var view = View;
        string table = view is GameScreenView { Visit: { } visit } ? $", {visit.Turn.Status}, at work: {visit.Work}, complete: {visit.Handler.IsMatchComplete}" : "";
        return $"{view} is {view?.State}{table}; {Top?.ToString() ?? "no dialog"}; tutorial {ServiceLocator.UXScripts.ActiveScript?.EntityTemplateId}.";
    });

    /// <summary>A finger can reach the middle of a part.</summary>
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

    /// <summary>A touch of its middle meets the part, or something in it.</summary>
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
