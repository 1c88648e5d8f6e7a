namespace Studio.Engine;

/// <summary>A named node of the scene: a place, children, and the components that make it do or show something.</summary>
public sealed partial class SceneObject : EngineObject
{
    private readonly RectTransform _transform;
    private bool _activeSelf = true;
    private bool _isEnding;

    /// <summary>Makes an empty object at the root of the current app's scene.</summary>
    public SceneObject(string name) : this(name, EngineApp.Current.Scene) { }

    /// <summary>Makes an empty object in a scene, or a dormant one when the scene is null.</summary>
    public SceneObject(string name, Scene? scene)
    {
        Name = name;
        _transform = new RectTransform(this);
        Scene = scene;
        scene?.AddRoot(this);
        ActiveInHierarchy = scene is not null;
    }

    public string Name { get; set; }

    public string Tag { get; set; } = "";

    /// <summary>The layout file and line that the object comes from; empty for objects made by code.</summary>
    public string Origin { get; internal set; } = "";

    /// <summary>The render layer, for code that hands it on; everything is drawn alike.</summary>
    public int Layer { get; set; }

    /// <summary>The scene that the object lives in; null for a dormant template.</summary>
    public Scene? Scene { get; private set; }

    public RectTransform Transform => IsDestroyed ? throw new DestroyedObjectException(Name) : _transform;

    /// <summary>The object's own flag, whatever its parents do.</summary>
    public bool ActiveSelf => _activeSelf && !IsDestroyed;

    /// <summary>True while the object and all its parents are active in a scene.</summary>
    public bool ActiveInHierarchy { get; private set; }

    public void SetActive(bool active)
    {
        ThrowIfDestroyed();
        if (_activeSelf == active)
        {
            return;
        }

        _activeSelf = active;
        MarkListChanged(_parent, Scene);
        RefreshActive();
        _parent?.MarkLayoutChanged();
    }

    /// <summary>
    /// Ends the object and all below it: disabled, destroyed, out of its parent and equal to null when this returns.
    /// </summary>
    public void Destroy()
    {
        if (_isEnding)
        {
            return;
        }

        var (parent, scene) = (_parent, Scene);
        _isEnding = true;
        RefreshActive();
        Detach();
        DestroyTree(scene?.Lifecycle);
        MarkListChanged(parent, scene);
        parent?.MarkLayoutChanged();
    }

    /// <summary>
    /// A copy of the object as it is now, with all below it, under a parent or at the root of the scene. What is done to prepare it
    /// comes before it wakes.
    /// </summary>
    public SceneObject Clone(SceneObject? parent = null, Scene? scene = null, Action<SceneObject>? prepare = null)
    {
        var copy = SceneCopier.Copy(this);
        prepare?.Invoke(copy);
        copy.EnterScene(parent?.Scene ?? scene ?? Scene ?? EngineApp.Current.Scene, parent);
        return copy;
    }

    /// <summary>Tells that the look of this object changed, so that what was kept of it is drawn anew.</summary>
    public void MarkChanged() => NoteInScene(this);

    /// <summary>Tells that the object moved or faded as a whole: what is kept of it stays good.</summary>
    public void MarkMoved() => NoteInScene(IsLifted ? null : _parent);

    /// <summary>What changes unseen needs no new frame, and no new picture: there is none of what is hidden.</summary>
    private void NoteInScene(SceneObject? staleFrom)
    {
        if (ActiveInHierarchy)
        {
            MarkPicturesStale(staleFrom);
            Scene!.MarkChanged(this);
        }
    }

    /// <summary>Tells that the children of an object, or without one the roots, are others or stand in another order.</summary>
    private static void MarkListChanged(SceneObject? parent, Scene? scene)
    {
        parent?.MarkChanged();
        if (parent is null)
        {
            scene?.MarkChanged(null);
        }
    }

    private static void MarkPicturesStale(SceneObject? from)
    {
        for (var node = from; node is not null; node = node._parent)
        {
            if (node.Boundary is { } boundary)
            {
                boundary.IsStale = true;
            }

            if (node.Blur is { } blur)
            {
                blur.IsStale = true;
            }

            if (node.IsLifted)
            {
                break;
            }
        }
    }

    /// <summary>Tells that the wanted size or the children changed, so that layout groups place them anew.</summary>
    public void MarkLayoutChanged()
    {
        if (!IsDestroyed)
        {
            Scene?.Layout.Mark(this);
        }
    }

    public override string ToString() => Path;

    internal void InitActiveSelf(bool active) => _activeSelf = active;

    /// <summary>True for what is drawn above all else and so is part of no kept picture around it.</summary>
    internal bool IsLifted => Sorting is { Enabled: true };

    private void RefreshActive()
    {
        bool active = _activeSelf && !_isEnding && Scene is not null && (_parent is null || _parent.ActiveInHierarchy);
        if (active == ActiveInHierarchy && (!active || _components.TrueForAll(c => c.IsAwake)))
        {
            return;
        }

        ActiveInHierarchy = active;
        var lifecycle = Scene?.Lifecycle;
        foreach (var component in _components.ToArray())
        {
            if (active)
            {
                lifecycle!.Wake(component);
            }
            else if (component.Enabled)
            {
                lifecycle?.SetRunning(component, false);
            }

            if (ActiveInHierarchy != active)
            {
                return;
            }
        }

        foreach (var child in _children.ToArray())
        {
            if (!child.IsDestroyed && ReferenceEquals(child._parent, this))
            {
                child.RefreshActive();
            }
        }
    }

    private void DestroyTree(SceneLifecycle? lifecycle)
    {
        _isEnding = true;
        foreach (var child in _children.ToArray())
        {
            if (!child.IsDestroyed)
            {
                child.DestroyTree(lifecycle);
            }
        }

        foreach (var component in _components.ToArray())
        {
            if (!component.IsDestroyed)
            {
                lifecycle?.End(component);
                component.IsDestroyed = true;
            }
        }

        IsDestroyed = true;
        ActiveInHierarchy = false;
    }

    private void ThrowIfDestroyed()
    {
        if (IsDestroyed)
        {
            throw new DestroyedObjectException(Name);
        }
    }
}
