namespace Studio.Engine;

/// <summary>All living objects of one app.</summary>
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

    /// <summary>The objects without a parent, bottom up.</summary>
    public IReadOnlyList<SceneObject> Roots => RootList;

    /// <summary>True when something looks different from the last drawn frame.</summary>
    public bool HasChanged { get; internal set; } = true;

    /// <summary>All ends now; nobody goes on who waits for something of the scene.</summary>
    public bool IsClearing { get; private set; }

    internal List<SceneObject> RootList { get; } = [];

    internal LiftedObjects Lifted { get; } = new();

    internal SceneLifecycle Lifecycle { get; }

    internal LayoutSettler Layout { get; }

    internal Underlay Underlay { get; }

    /// <summary>Places everything that waits for its layout group; reading a world place does this by itself.</summary>
    public void SettleLayout() => Layout.Settle();

    /// <summary>Ends all objects, movements and waits. Whoever waits goes no further: their tasks end as cancelled, while the objects are still there.</summary>
    public void Clear()
    {
        IsClearing = true;
        CancelWaits();
        foreach (var root in RootList.ToArray())
        {
            root.Destroy();
        }

        // What has just ended may have begun to wait once more.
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

    /// <summary>Notes that an object looks different, or with null that anything may.</summary>
    internal void MarkChanged(SceneObject? node)
    {
        HasChanged = true;
        Underlay.Note(node);
        App.Curtain?.Note(node);
    }

    internal void AddRoot(SceneObject node) => RootList.Add(node);

    private IEnumerable<SceneObject> All() => RootList.ToArray().SelectMany(root => root.Subtree());
}
