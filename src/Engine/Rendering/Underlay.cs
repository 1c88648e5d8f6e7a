using SkiaSharp;

namespace Studio.Engine;

/// <summary>
/// The picture of everything that lies below what moves. While something spins in a dialog, the lobby and the card below it are
/// not drawn anew: the frame begins with their picture.
/// </summary>
internal sealed class Underlay(Scene scene)
{
    /// <summary>The most changes in a frame for which the picture below is used; with more, everything is drawn anew.</summary>
    private const int MostChanges = 256;

    /// <summary>After how many frames a higher picture of what rests is tried.</summary>
    private const int FramesToRise = 8;

    private readonly HashSet<SceneObject> _changed = [];
    private bool _isAllChanged = true;
    private SKImage? _picture;

    /// <summary>Where the picture ends: this object and what lies above it is drawn anew.</summary>
    private SceneObject? _top;

    /// <summary>The lowest object that has changed lately, and is likely to change again.</summary>
    private SceneObject? _lowest;

    private int _frames;

    /// <summary>Notes an object that looks different; null when that can't be told.</summary>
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

    /// <summary>Forgets the picture, as when it has another size.</summary>
    public void Drop()
    {
        _picture?.Dispose();
        _picture = null;
        _top = null;
    }

    /// <summary>
    /// Begins a frame: draws what is known to lie below all changes, and gives the object to go on with. Without one the frame is
    /// drawn from its beginning; the picture is then to be kept before the second object is drawn, if there is one.
    /// </summary>
    /// <param name="surface">Holds the last frame.</param>
    /// <param name="topmost">What was drawn last there.</param>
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
            // All that changes is new and lies above the last frame, as a dialog that opens.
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

    /// <summary>Takes the picture of what is drawn so far.</summary>
    public void Keep(SKSurface surface)
    {
        if (surface.Context is not null)
        {
            _picture = surface.Snapshot();
            return;
        }

        // A snapshot would move the surface's pixels, which the window knows.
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

    /// <summary>The object itself, or the outermost one around it that is drawn as a whole; null below a frozen picture.</summary>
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
        // What is gone or hidden has no place among what is drawn.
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

    /// <summary>The objects from the root, or from the one that is lifted, down to this one.</summary>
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
