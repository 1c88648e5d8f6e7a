/*
 * Keeps an object's components in the order they were added, next to direct references to the
 * kinds that drawing and layout ask for. AddComponent and Destroy pair each change of the list
 * with Index, which updates those references, and with the lifecycle callbacks. AttachDormant does
 * only the first part, for trees built outside a scene; their components awake when the tree
 * enters one. The Get methods search by type and ignore whether a component is enabled.
 */
namespace Studio.Engine;

/// <summary>The object's components.</summary>
public sealed partial class SceneObject
{
    /// <summary>
    /// One empty list can serve all objects without graphics because Index replaces the list
    /// instead of adding to it.
    /// </summary>
    private static readonly List<Graphic> NoGraphics = [];
    private readonly List<Component> _components = [];

    public IReadOnlyList<Component> Components => _components;

    /// <summary>
    /// This and the following references are set by Index and are null without such a component.
    /// They say nothing about Enabled, which readers check themselves, as IsLifted does.
    /// </summary>
    internal PictureBoundary? Boundary { get; private set; }

    internal Blur? Blur { get; private set; }

    internal CanvasGroup? Group { get; private set; }

    internal Mask? Mask { get; private set; }

    internal SortingOverride? Sorting { get; private set; }

    internal LayoutGroup? LayoutGroup { get; private set; }

    internal LayoutItem? LayoutItem { get; private set; }

    internal List<Graphic> Graphics { get; private set; } = NoGraphics;

    public T AddComponent<T>() where T : Component, new() => (T)AddComponent(new T());

    /// <summary>
    /// The type must derive from Component and have a public parameterless constructor, or this
    /// throws.
    /// </summary>
    public Component AddComponent(Type type) => AddComponent((Component)Activator.CreateInstance(type)!);

    /// <summary>Adds a new component. On an active object it awakes within this call.</summary>
    public Component AddComponent(Component component)
    {
        ThrowIfDestroyed();
        // Attached and indexed before waking, so that Awake can already find the component through
        // its object.
        AttachDormant(component);
        if (ActiveInHierarchy)
        {
            // An object is active in the hierarchy only within a scene, so Scene isn't null here.
            Scene!.Lifecycle.Wake(component);
        }

        MarkChanged();
        MarkLayoutChanged();
        return component;
    }

    /// <summary>
    /// Returns the first match in order of addition. T may also be a base class or an interface.
    /// </summary>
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

    public T? GetComponentInChildren<T>(bool includeInactive = false) where T : class
    {
        // Objects outside a scene are never active in the hierarchy. They are exempt, so that
        // templates can be searched by their own flags alone.
        if (!includeInactive && !ActiveInHierarchy && Scene is not null)
        {
            return null;
        }

        if (GetComponent<T>() is { } own)
        {
            return own;
        }

        // Depth first: a match deep under the first child comes before one directly on the second
        // child.
        foreach (var child in _children)
        {
            if ((includeInactive || child._activeSelf) && child.GetComponentInChildren<T>(includeInactive) is { } found)
            {
                return found;
            }
        }

        return null;
    }

    /// <summary>Returns all components of a type on this object and its descendants, parents first.</summary>
    public IEnumerable<T> GetComponentsInChildren<T>(bool includeInactive = false) where T : class
    {
        // The starting object is included even if it is inactive, unlike in
        // GetComponentInChildren.
        foreach (var node in Subtree(includeInactive))
        {
            // Results are produced while the caller iterates, so adding or removing components on
            // the current node in between makes the enumeration throw. Copy the results first if
            // the loop does that.
            foreach (var component in node._components)
            {
                if (component is T found)
                {
                    yield return found;
                }
            }
        }
    }

    /// <summary>
    /// The search begins with this object itself and passes through inactive parents as well.
    /// </summary>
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

    /// <summary>Destroys one component.</summary>
    public void Destroy(Component component)
    {
        // Removal comes first, so a nested Destroy from a callback finds nothing to remove and the
        // callbacks run once. A component of another object is ignored for the same reason.
        if (!component.IsDestroyed && _components.Remove(component))
        {
            Scene?.Lifecycle.End(component);
            // Set only after End, which skips OnDisable for components already marked as
            // destroyed.
            component.IsDestroyed = true;
            Index(component, false);
            MarkChanged();
            MarkLayoutChanged();
        }
    }

    internal void AttachDormant(Component component)
    {
        component.Attach(this);
        _components.Add(component);
        Index(component, true);
    }

    /// <summary>Caches the components that drawing needs.</summary>
    private void Index(Component component, bool added)
    {
        switch (component)
        {
            case Graphic graphic when added:
                // Builds a new list, so a loop over the old one isn't disturbed: adding C to [A,
                // B] leaves that list alone and stores [A, B, C].
                Graphics = [.. Graphics, graphic];
                break;
            case Graphic graphic:
                Graphics = [.. Graphics.Where(g => !ReferenceEquals(g, graphic))];
                break;
            case PictureBoundary boundary:
                // The single references hold the component added last.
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
}
