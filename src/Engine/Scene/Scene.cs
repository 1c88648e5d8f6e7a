namespace Studio.Engine;

/// <summary>All objects of one app, except templates.</summary>
public sealed class Scene
{
    internal Scene(EngineApp app)
    {
        App = app;
        Lifecycle = new SceneLifecycle(this);
        Underlay = new Underlay(this);
        Layout = new LayoutSettler();
    }

    public EngineApp App { get; }

    /// <summary>The objects without a parent, from back to front.</summary>
    public IReadOnlyList<SceneObject> Roots => RootList;

    /// <summary>True if the scene looks different from the last drawn frame.</summary>
    public bool HasChanged { get; internal set; } = true;

    /// <summary>True while everything is being destroyed. Waits for parts of the scene are cancelled, not completed.</summary>
    public bool IsClearing { get; private set; }

    internal List<SceneObject> RootList { get; } = [];

    internal LiftedObjects Lifted { get; } = new();

    internal SceneLifecycle Lifecycle { get; }

    internal LayoutSettler Layout { get; }

    internal Underlay Underlay { get; }

    /// <summary>Updates all pending layouts. Reading a scene position does so automatically.</summary>
    public void SettleLayout() => Layout.Settle();

    /// <summary>
    /// Destroys all objects, tweens and waits. The waits are cancelled first, while the objects still exist, so that waiting code goes no further.
    /// </summary>
    public void Clear()
    {
        IsClearing = true;
        CancelWaits();
        foreach (var root in RootList.ToArray())
        {
            root.Destroy();
        }

        // Code that has just been cancelled may have started another wait.
        CancelWaits();
        IsClearing = false;

        void CancelWaits()
        {
            App.Waits.Cancel();
            App.Tweens.KillAll();
        }
    }

    public SceneObject? FindByTag(string tag) => All().FirstOrDefault(node => node.Tag == tag);

    public SceneObject? FindByName(string name) => All().FirstOrDefault(node => node.Name == name);

    public T? FindComponent<T>() where T : class => All().Where(node => node.ActiveInHierarchy).Select(node => node.GetComponent<T>()).FirstOrDefault(found => found is not null);

    /// <summary>Notes that an object looks different or, for null, that any object may.</summary>
    internal void MarkChanged(SceneObject? node)
    {
        HasChanged = true;
        Underlay.Note(node);
        App.Curtain?.Note(node);
    }

    internal void AddRoot(SceneObject node) => RootList.Add(node);

    private IEnumerable<SceneObject> All() => RootList.ToArray().SelectMany(root => root.Subtree());
}
