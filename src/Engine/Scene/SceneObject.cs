namespace Studio.Engine;

/// <summary>A named node of the scene with a position, children and components.</summary>
public sealed partial class SceneObject : EngineObject
{
    private readonly RectTransform _transform;
    private bool _activeSelf = true;
    private bool _isEnding;

    /// <summary>Creates an empty object at the root of the current app's scene.</summary>
    public SceneObject(string name) : this(name, EngineApp.Current.Scene) { }

    /// <summary>Creates an empty object in a scene, or an inactive template if the scene is null.</summary>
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

    /// <summary>The layout file and line that created the object. Empty for objects created by code.</summary>
    public string Origin { get; internal set; } = "";

    /// <summary>The render layer, for code that passes it on. It doesn't affect drawing.</summary>
    public int Layer { get; set; }

    /// <summary>The scene that contains the object, or null for an inactive template.</summary>
    public Scene? Scene { get; private set; }

    public RectTransform Transform => IsDestroyed ? throw new DestroyedObjectException(Name) : _transform;

    /// <summary>The object's own flag, independent of its parents.</summary>
    public bool ActiveSelf => _activeSelf && !IsDestroyed;

    /// <summary>True if the object and all its parents are active in a scene.</summary>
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

    /// <summary>Destroys the object and its descendants. When this returns, they are removed from the scene and equal to null.</summary>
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
    /// Copies the object and its descendants in their current state, under a parent or at the root of the scene. The copy can be prepared before it
    /// awakes.
    /// </summary>
    public SceneObject Clone(SceneObject? parent = null, Scene? scene = null, Action<SceneObject>? prepare = null)
    {
        var copy = SceneCopier.Copy(this);
        prepare?.Invoke(copy);
        copy.EnterScene(parent?.Scene ?? scene ?? Scene ?? EngineApp.Current.Scene, parent);
        return copy;
    }

    /// <summary>Marks the object's look as changed, so that cached pictures of it are redrawn.</summary>
    public void MarkChanged() => NoteInScene(this);

    /// <summary>Notes that the object was moved or faded as a whole. Cached pictures of it stay valid.</summary>
    public void MarkMoved() => NoteInScene(IsLifted ? null : _parent);

    /// <summary>Hidden objects need no new frame, and no cached picture contains them.</summary>
    private void NoteInScene(SceneObject? staleFrom)
    {
        if (ActiveInHierarchy)
        {
            MarkPicturesStale(staleFrom);
            Scene!.MarkChanged(this);
        }
    }

    /// <summary>Notes that children were added, removed or reordered. Without a parent, it is about the root objects.</summary>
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

    /// <summary>Notes that the preferred size or the children have changed, so that layout groups are updated.</summary>
    public void MarkLayoutChanged()
    {
        if (!IsDestroyed)
        {
            Scene?.Layout.Mark(this);
        }
    }

    public override string ToString() => Path;

    internal void InitActiveSelf(bool active) => _activeSelf = active;

    /// <summary>True if the object is drawn above the rest of the scene, and therefore isn't part of the cached pictures around it.</summary>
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
