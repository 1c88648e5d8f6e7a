namespace Studio.Engine;

/// <summary>The object's position in the hierarchy.</summary>
public sealed partial class SceneObject
{
    private readonly List<SceneObject> _children = [];
    private SceneObject? _parent;

    public SceneObject? Parent => _parent;

    public IReadOnlyList<SceneObject> Children => _children;

    /// <summary>The names from the root to this object.</summary>
    public string Path => _parent is null ? Name : $"{_parent.Path}/{Name}";

    /// <summary>Returns this object and its descendants, parents first.</summary>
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

    /// <summary>Returns the first descendant with that name, or null.</summary>
    public SceneObject? Find(string name) => Subtree().Skip(1).FirstOrDefault(node => node.Name == name);

    /// <summary>Returns whether this is the other object or one of its descendants.</summary>
    internal bool IsWithin(SceneObject other)
    {
        for (var node = this; node is not null; node = node._parent)
        {
            if (ReferenceEquals(node, other))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>
    /// Moves the object to another parent, or to the root if null. With <paramref name="keepWorldPlace"/> it stays where it is on the screen.
    /// </summary>
    public void SetParent(SceneObject? parent, bool keepWorldPlace = false)
    {
        ThrowIfDestroyed();
        parent?.ThrowIfDestroyed();
        if (parent == _parent && parent is not null)
        {
            return;
        }

        if (parent?.IsWithin(this) == true)
        {
            throw new InvalidOperationException($"'{Name}' can't be moved into itself or its children.");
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
        MarkListChanged(oldParent, Scene);
        oldParent?.MarkLayoutChanged();
        _transform.OnSizeMayHaveChanged();
        (parent ?? this).MarkChanged();
        parent?.MarkLayoutChanged();
    }

    /// <summary>The index among the siblings. Later ones are drawn on top.</summary>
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
            MarkListChanged(_parent, Scene);
            _parent?.MarkLayoutChanged();
        }
    }

    public void MoveToFront() => SiblingIndex = int.MaxValue;

    public void MoveToBack() => SiblingIndex = 0;

    internal void AddDormantChild(SceneObject child)
    {
        child._parent = this;
        _children.Add(child);
    }

    /// <summary>Adds a tree that was built outside of any scene. Its active objects awake within this call.</summary>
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

    /// <summary>Returns whether this object comes before a sibling. The search ends at the first of the two.</summary>
    internal bool IsBefore(SceneObject sibling) => ReferenceEquals(Siblings.Find(node => ReferenceEquals(node, this) || ReferenceEquals(node, sibling)), this);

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
}
