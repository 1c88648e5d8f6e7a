namespace Studio.Engine;

/// <summary>A named node of the scene: a place, children, and the components that make it do or show something.</summary>
public sealed class SceneObject : EngineObject
{
    private static readonly List<Graphic> NoGraphics = [];
    private readonly List<SceneObject> _children = [];
    private readonly List<Component> _components = [];
    private readonly RectTransform _transform;
    private SceneObject? _parent;
    private bool _activeSelf = true;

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

    /// <summary>The render layer; children made by code take their parent's.</summary>
    public int Layer { get; set; }

    /// <summary>The scene that the object lives in; null for a dormant template.</summary>
    public Scene? Scene { get; private set; }

    public RectTransform Transform => IsDestroyed ? throw new DestroyedObjectException(Name) : _transform;

    public SceneObject? Parent => _parent;

    public IReadOnlyList<SceneObject> Children => _children;

    public IReadOnlyList<Component> Components => _components;

    /// <summary>The object's own flag, whatever its parents do.</summary>
    public bool ActiveSelf => _activeSelf && !IsDestroyed;

    /// <summary>True while the object and all its parents are active in a scene.</summary>
    public bool ActiveInHierarchy { get; private set; }

    /// <summary>The names from the root down to this object.</summary>
    public string Path => _parent is null ? Name : $"{_parent.Path}/{Name}";

    internal PictureBoundary? Boundary { get; private set; }

    internal Blur? Blur { get; private set; }

    internal CanvasGroup? Group { get; private set; }

    internal Mask? Mask { get; private set; }

    internal SortingOverride? Sorting { get; private set; }

    internal LayoutGroup? LayoutGroup { get; private set; }

    internal LayoutItem? LayoutItem { get; private set; }

    internal List<Graphic> Graphics { get; private set; } = NoGraphics;

    public void SetActive(bool active)
    {
        ThrowIfDestroyed();
        if (_activeSelf == active)
        {
            return;
        }

        _activeSelf = active;
        (_parent ?? this).MarkChanged();
        RefreshActive();
        _parent?.MarkLayoutChanged();
    }

    public T AddComponent<T>() where T : Component, new() => (T)AddComponent(new T());

    public Component AddComponent(Type type) => AddComponent((Component)Activator.CreateInstance(type)!);

    /// <summary>Puts a new component on the object; on an active object it wakes within this call.</summary>
    public Component AddComponent(Component component)
    {
        ThrowIfDestroyed();
        AttachDormant(component);
        if (ActiveInHierarchy)
        {
            Scene!.Lifecycle.Wake(component);
        }

        MarkChanged();
        MarkLayoutChanged();
        return component;
    }

    public T? GetComponent<T>() where T : class
    {
        foreach (var component in _components)
        {
            if (component is T found)
            {
                return found;
            }
        }

        return null;
    }

    public T GetOrAddComponent<T>() where T : Component, new() => GetComponent<T>() ?? AddComponent<T>();

    public IEnumerable<T> GetComponents<T>() where T : class => _components.OfType<T>();

    public T? GetComponentInChildren<T>(bool includeInactive = false) where T : class
    {
        if (!includeInactive && !ActiveInHierarchy && Scene is not null)
        {
            return null;
        }

        if (GetComponent<T>() is { } own)
        {
            return own;
        }

        foreach (var child in _children)
        {
            if ((includeInactive || child._activeSelf) && child.GetComponentInChildren<T>(includeInactive) is { } found)
            {
                return found;
            }
        }

        return null;
    }

    /// <summary>All components of a type in this object and below, parents first.</summary>
    public IEnumerable<T> GetComponentsInChildren<T>(bool includeInactive = false) where T : class
    {
        foreach (var node in Subtree(includeInactive))
        {
            foreach (var component in node._components)
            {
                if (component is T found)
                {
                    yield return found;
                }
            }
        }
    }

    public T? GetComponentInParent<T>() where T : class
    {
        for (var node = this; node is not null; node = node._parent)
        {
            if (node.GetComponent<T>() is { } found)
            {
                return found;
            }
        }

        return null;
    }

    /// <summary>This object and all below it, parents first.</summary>
    public IEnumerable<SceneObject> Subtree(bool includeInactive = true)
    {
        yield return this;
        foreach (var child in _children.ToArray())
        {
            if (includeInactive || child._activeSelf)
            {
                foreach (var node in child.Subtree(includeInactive))
                {
                    yield return node;
                }
            }
        }
    }

    /// <summary>The first object of that name below this one, or null.</summary>
    public SceneObject? Find(string name) => Subtree().Skip(1).FirstOrDefault(node => node.Name == name);

    /// <summary>Moves the object under another parent (null: the root); with <paramref name="keepWorldPlace"/> it stays where it is seen.</summary>
    public void SetParent(SceneObject? parent, bool keepWorldPlace = false)
    {
        ThrowIfDestroyed();
        parent?.ThrowIfDestroyed();
        if (parent == _parent && parent is not null)
        {
            return;
        }

        for (var above = parent; above is not null; above = above._parent)
        {
            if (ReferenceEquals(above, this))
            {
                throw new InvalidOperationException($"'{Name}' can't move below itself.");
            }
        }

        var place = keepWorldPlace ? _transform.ReadWorldPlace() : default;
        var oldParent = _parent;
        Detach();
        _parent = parent;
        if (parent is not null)
        {
            parent._children.Add(this);
        }
        else
        {
            Scene?.AddRoot(this);
        }

        var scene = parent is null ? Scene : parent.Scene;
        if (!ReferenceEquals(scene, Scene))
        {
            foreach (var node in Subtree())
            {
                node.Scene = scene;
            }
        }

        if (keepWorldPlace)
        {
            _transform.WriteWorldPlace(place);
        }

        RefreshActive();
        oldParent?.MarkChanged();
        oldParent?.MarkLayoutChanged();
        _transform.OnSizeMayHaveChanged();
        (parent ?? this).MarkChanged();
        parent?.MarkLayoutChanged();
    }

    /// <summary>The place among the siblings; later ones are drawn on top.</summary>
    public int SiblingIndex
    {
        get => Siblings.IndexOf(this);
        set
        {
            var siblings = Siblings;
            int old = siblings.IndexOf(this);
            int index = Math.Clamp(value, 0, siblings.Count - 1);
            if (old == index)
            {
                return;
            }

            siblings.RemoveAt(old);
            siblings.Insert(index, this);
            (_parent ?? this).MarkChanged();
            _parent?.MarkLayoutChanged();
        }
    }

    public void MoveToFront() => SiblingIndex = int.MaxValue;

    public void MoveToBack() => SiblingIndex = 0;

    /// <summary>
    /// Ends the object and all below it: disabled, destroyed, out of its parent and equal to null when this returns.
    /// </summary>
    public void Destroy()
    {
        if (IsDestroyed)
        {
            return;
        }

        var parent = _parent;
        var lifecycle = Scene?.Lifecycle;
        _activeSelf = false;
        RefreshActive();
        Detach();
        DestroyTree(lifecycle);
        parent?.MarkChanged();
        parent?.MarkLayoutChanged();
    }

    /// <summary>Ends one component.</summary>
    public void Destroy(Component component)
    {
        if (!component.IsDestroyed && _components.Remove(component))
        {
            Scene?.Lifecycle.End(component);
            component.IsDestroyed = true;
            Index(component, false);
            MarkChanged();
            MarkLayoutChanged();
        }
    }

    /// <summary>A copy of the object as it is now, with all below it, under a parent or at the root of the scene.</summary>
    public SceneObject Clone(SceneObject? parent = null, Scene? scene = null) =>
        SceneCopier.Copy(this, parent, parent?.Scene ?? scene ?? Scene ?? EngineApp.Current.Scene);

    /// <summary>Tells that the look of this object changed, so that what was kept of it is drawn anew.</summary>
    public void MarkChanged()
    {
        for (var node = this; node is not null; node = node._parent)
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

        if (Scene is not null)
        {
            Scene.HasChanged = true;
        }
    }

    /// <summary>Tells that the object moved or faded as a whole: what is kept of it stays good.</summary>
    public void MarkMoved()
    {
        if (_parent is not null && !IsLifted)
        {
            _parent.MarkChanged();
        }
        else if (Scene is not null)
        {
            Scene.HasChanged = true;
        }
    }

    /// <summary>Tells that the wanted size or the children changed, so that layout groups place them anew.</summary>
    public void MarkLayoutChanged() => Scene?.Layout.Mark(this);

    internal void AttachDormant(Component component)
    {
        component.Attach(this);
        _components.Add(component);
        Index(component, true);
    }

    internal void AddDormantChild(SceneObject child)
    {
        child._parent = this;
        _children.Add(child);
    }

    /// <summary>Brings a tree that was built dormant into a scene; active objects wake within this call.</summary>
    internal void EnterScene(Scene scene, SceneObject? parent)
    {
        foreach (var node in Subtree())
        {
            node.Scene = scene;
        }

        _parent = parent;
        if (parent is null)
        {
            scene.AddRoot(this);
        }
        else
        {
            parent._children.Add(this);
        }

        foreach (var node in Subtree())
        {
            node.MarkLayoutChanged();
        }

        RefreshActive();
        (parent ?? this).MarkChanged();
    }

    internal void InitActiveSelf(bool active) => _activeSelf = active;

    /// <summary>True for what is drawn above all else and so is part of no kept picture around it.</summary>
    private bool IsLifted => Sorting is { Enabled: true };

    private List<SceneObject> Siblings => _parent?._children ?? Scene?.RootList ?? [this];

    private void Detach()
    {
        if (_parent is not null)
        {
            _parent._children.Remove(this);
            _parent = null;
        }
        else
        {
            Scene?.RootList.Remove(this);
        }
    }

    private void RefreshActive()
    {
        bool active = _activeSelf && Scene is not null && (_parent is null || _parent.ActiveInHierarchy);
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
        foreach (var child in _children.ToArray())
        {
            child.DestroyTree(lifecycle);
        }

        foreach (var component in _components.ToArray())
        {
            lifecycle?.End(component);
            component.IsDestroyed = true;
        }

        IsDestroyed = true;
        ActiveInHierarchy = false;
    }

    /// <summary>Keeps the components that drawing asks for at hand.</summary>
    private void Index(Component component, bool added)
    {
        switch (component)
        {
            case Graphic graphic when added:
                Graphics = [.. Graphics, graphic];
                break;
            case Graphic graphic:
                Graphics = [.. Graphics.Where(g => !ReferenceEquals(g, graphic))];
                break;
            case PictureBoundary boundary:
                Boundary = added ? boundary : null;
                break;
            case Blur blur:
                Blur = added ? blur : null;
                break;
            case CanvasGroup group:
                Group = added ? group : null;
                break;
            case Mask mask:
                Mask = added ? mask : null;
                break;
            case LayoutGroup layout:
                LayoutGroup = added ? layout : null;
                break;
            case LayoutItem item:
                LayoutItem = added ? item : null;
                break;
            case SortingOverride sorting:
                Sorting = added ? sorting : null;
                break;
        }
    }

    private void ThrowIfDestroyed()
    {
        if (IsDestroyed)
        {
            throw new DestroyedObjectException(Name);
        }
    }

    public override string ToString() => Path;
}
