using SkiaSharp;

namespace Studio.Engine;

/// <summary>
/// Caches the picture of everything below the lowest object that keeps changing. While something spins in a dialog, the lobby and the card below it
/// aren't redrawn: each frame starts from their picture.
/// </summary>
internal sealed class Underlay(Scene scene)
{
    /// <summary>The maximum number of changes per frame for which the cached picture is used. With more, everything is redrawn.</summary>
    private const int MostChanges = 256;

    /// <summary>After this many frames, the picture is extended upwards if the objects directly above it haven't changed.</summary>
    private const int FramesToRise = 8;

    private readonly HashSet<SceneObject> _changed = [];
    private bool _isAllChanged = true;
    private SKImage? _picture;

    /// <summary>The picture ends before this object. The object and everything above it are redrawn.</summary>
    private SceneObject? _top;

    /// <summary>The lowest object that has changed lately, and is likely to change again.</summary>
    private SceneObject? _lowest;

    private int _frames;

    /// <summary>Notes an object that looks different or, for null, that any object may.</summary>
    public void Note(SceneObject? node)
    {
        if (node is null || _changed.Count >= MostChanges)
        {
            _isAllChanged = true;
        }
        else if (!_isAllChanged)
        {
            _changed.Add(node);
        }
    }

    /// <summary>Drops the picture, for example after a change of its size.</summary>
    public void Drop()
    {
        _picture?.Dispose();
        _picture = null;
        _top = null;
    }

    /// <summary>
    /// Begins a frame. Draws the cached picture if it is below all changes, and returns the object from which to continue. Otherwise the frame is
    /// drawn from the beginning; if a second object is returned, the picture must be taken before that one is drawn.
    /// </summary>
    /// <param name="surface">The surface with the last frame.</param>
    /// <param name="topmost">The last object that was drawn in that frame.</param>
    public (SceneObject? From, SceneObject? KeepBefore) Begin(SKSurface surface, SceneObject? topmost)
    {
        bool isKnown = !_isAllChanged;
        var lowest = isKnown ? Lowest(_changed) : null;
        _changed.Clear();
        _isAllChanged = false;
        if (!isKnown)
        {
            Drop();
            _lowest = null;
            return default;
        }

        if (lowest is not null && topmost is not null && IsDrawn(topmost) && IsBelow(topmost, lowest))
        {
            // Everything that has changed is new and above the last frame, for example a dialog that opens.
            Drop();
            Keep(surface);
            _frames = 0;
            _top = _lowest = lowest;
            return (_top, null);
        }

        bool isSteady = lowest is null || (_lowest.Exists() && !IsBelow(lowest, _lowest));
        if (_picture is not null && (lowest is null || !IsBelow(lowest, _top!)))
        {
            _lowest = _frames++ == 0 ? lowest : Lower(_lowest, lowest);
            if (_frames < FramesToRise || ReferenceEquals(_lowest, _top) || _lowest is null)
            {
                _frames %= FramesToRise;
                using var paint = new SKPaint { BlendMode = SKBlendMode.Src };
                surface.Canvas.DrawImage(_picture, 0, 0, SKSamplingOptions.Default, paint);
                return (_top, null);
            }

            isSteady = true;
        }

        Drop();
        _frames = 0;
        if (!isSteady)
        {
            _lowest = lowest;
            return default;
        }

        _top = _lowest;
        return (null, _top);
    }

    /// <summary>Takes the picture of everything drawn so far.</summary>
    public void Keep(SKSurface surface)
    {
        if (surface.Context is not null)
        {
            _picture = surface.Snapshot();
            return;
        }

        // A snapshot would copy the surface to other memory, but the window refers to the old one.
        using var pixels = surface.PeekPixels();
        _picture = SKImage.FromPixelCopy(pixels);
    }

    private SceneObject? Lowest(IEnumerable<SceneObject> nodes)
    {
        SceneObject? lowest = null;
        foreach (var node in nodes)
        {
            if (IsDrawn(node))
            {
                lowest = Lower(lowest, WholeOf(node));
            }
        }

        return lowest;
    }

    private SceneObject? Lower(SceneObject? a, SceneObject? b) =>
        a is null || a.IsDestroyed ? b : b is null || b.IsDestroyed || ReferenceEquals(a, b) ? a : IsBelow(b, a) ? b : a;

    /// <summary>
    /// Returns the object itself, or its outermost ancestor that is drawn as a whole. Null inside a frozen blur, where changes aren't visible.
    /// </summary>
    private static SceneObject? WholeOf(SceneObject node)
    {
        var whole = node;
        for (var at = node; at is not null; at = at.IsLifted ? null : at.Parent)
        {
            if (at.Blur is { IsSeen: true, IsFrozen: true } && !ReferenceEquals(at, node))
            {
                return null;
            }

            if (at.Boundary is { Enabled: true } || at.Blur is { Enabled: true } || at.Mask is { Enabled: true } || at.Group is { Enabled: true, IsPale: true })
            {
                whole = at;
            }
        }

        return whole;
    }

    private static bool IsDrawn(SceneObject node) => node is { IsDestroyed: false, ActiveInHierarchy: true };

    private bool IsBelow(SceneObject a, SceneObject b)
    {
        // Destroyed and hidden objects have no position in the drawing order.
        if (!IsDrawn(a) || !IsDrawn(b))
        {
            return true;
        }

        var (pathA, liftedA) = PathOf(a);
        var (pathB, liftedB) = PathOf(b);
        if (!ReferenceEquals(liftedA, liftedB))
        {
            var order = scene.Lifted.BottomUp();
            return Array.IndexOf(order, liftedA) < Array.IndexOf(order, liftedB);
        }

        for (int i = 0; i < pathA.Count && i < pathB.Count; i++)
        {
            if (!ReferenceEquals(pathA[i], pathB[i]))
            {
                return pathA[i].IsBefore(pathB[i]);
            }
        }

        return pathA.Count < pathB.Count;
    }

    /// <summary>Returns the objects from the root, or from the nearest one with a <see cref="SortingOverride"/>, down to this one.</summary>
    public static (List<SceneObject> Path, SceneObject? Lifted) PathOf(SceneObject node)
    {
        var path = new List<SceneObject>();
        for (var at = node; at is not null; at = at.Parent)
        {
            path.Add(at);
            if (at.IsLifted)
            {
                path.Reverse();
                return (path, at);
            }
        }

        path.Reverse();
        return (path, null);
    }
}
