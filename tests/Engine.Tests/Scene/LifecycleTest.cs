/*
 * Checks the order and number of component callbacks when these callbacks themselves change the
 * scene. Probe writes the name of each callback to a list and then runs an optional action, which
 * destroys, deactivates or creates objects at a chosen moment. Most tests share _log, and a Probe
 * without an explicit Log writes to a list of its own, which keeps it out of the expected
 * sequence.
 */
namespace Studio.Engine.Tests;

/// <summary>Tests callbacks that destroy, toggle or add objects while the scene is being updated.</summary>
public sealed class LifecycleTest : IDisposable
{
    private readonly EngineApp _app = new(new HeadlessHost());
    private readonly List<string> _log = [];

    [Theory]
    [InlineData("awake", "awake destroy")]
    [InlineData("enable", "awake enable disable destroy")]
    [InlineData("start", "awake enable start disable destroy")]
    [InlineData("update", "awake enable start update disable destroy")]
    [InlineData("disable", "awake enable start update late disable destroy")]
    [InlineData("destroy", "awake enable start update late disable destroy")]
    public void An_object_can_destroy_itself_in_any_callback(string moment, string expected)
    {
        var node = new SceneObject("node");
        var inner = new SceneObject("inner");
        inner.SetParent(node);
        inner.AddComponent(new Probe { Log = _log, Act = now => { if (now == moment) { node.Destroy(); } } });
        _app.Frame();
        // For the first four moments the node is already gone, so this also checks that destroying
        // it twice does nothing.
        node.Destroy();
        _app.Frame();
        Assert.Equal(expected, string.Join(' ', _log));
        // Comparing a destroyed scene object with null gives true, although the variable still
        // holds a reference. The child must be destroyed along with its parent.
        Assert.True(node == null && inner == null);
        Assert.Empty(_app.Scene.Roots);
        Assert.Empty(_app.Log.Errors);
    }

    [Fact]
    public void A_component_toggled_many_times_in_a_frame_starts_and_updates_only_once()
    {
        var probe = new Probe { Log = _log };
        new SceneObject("node").AddComponent(probe);
        for (int i = 0; i < 3; i++)
        {
            probe.Enabled = false;
            probe.Enabled = true;
            probe.SceneObject.SetActive(false);
            probe.SceneObject.SetActive(true);
        }

        _log.Clear();
        _app.Frame();
        // Start was still pending during the toggling, and being enabled several times must not
        // queue it more than once.
        Assert.Equal(["start", "update", "late"], _log);
        for (int i = 0; i < 100; i++)
        {
            probe.Enabled = false;
            probe.Enabled = true;
        }

        _log.Clear();
        _app.Frame();
        // Start has already run, so enabling the component again brings back updates only.
        Assert.Equal(["update", "late"], _log);
        probe.Enabled = false;
        // Disabling was logged at once, so the list is cleared before checking that the frame
        // calls nothing.
        _log.Clear();
        _app.Frame();
        Assert.Empty(_log);
    }

    [Fact]
    public void A_component_created_during_an_update_starts_before_its_first_update()
    {
        var second = new Probe { Log = _log };
        // Only the second probe writes to _log. The count is 0 just until it wakes up, which
        // limits the action to creating it once.
        new SceneObject("first").AddComponent(new Probe { Act = now => { if (now == "update" && _log.Count == 0) { new SceneObject("second").AddComponent(second); } } });
        _app.Frame();
        _app.Frame();
        // The first frame gives awake, enable and start, and the second gives update and late.
        Assert.Equal(["awake", "enable", "start", "update", "late"], _log);
    }

    [Theory]
    [InlineData("update")]
    [InlineData("late")]
    public void A_component_created_during_a_frame_starts_before_it_is_first_drawn(string moment)
    {
        var second = new Probe { Log = _log };
        new SceneObject("first").AddComponent(new Probe { Act = now => { if (now == moment && _log.Count == 0) { new SceneObject("second").AddComponent(second); } } });
        _app.Frame();
        // Start runs in the frame that created the component, but its updates wait for the next
        // one, even if it was created before the late updates.
        Assert.Equal(["awake", "enable", "start"], _log);
    }

    [Fact]
    public void Deactivating_an_object_while_it_is_being_activated_leaves_it_inactive()
    {
        var node = new SceneObject("node");
        node.SetActive(false);
        // The first probe deactivates the node while SetActive(true) is still going through its
        // components.
        node.AddComponent(new Probe { Log = _log, Act = now => { if (now == "enable") { node.SetActive(false); } } });
        node.AddComponent(new Probe { Log = _log });
        node.SetActive(true);
        _app.Frame();
        // Both probes write to this list, so a single awake shows that the second one was not
        // woken after the node had been deactivated.
        Assert.Equal(["awake", "enable", "disable"], _log);
        Assert.Empty(_app.Log.Errors);
    }

    public void Dispose() => _app.Dispose();

    private sealed class Probe : Component
    {
        public List<string> Log = [];
        public Action<string>? Act;

        protected override void Awake() => Tell("awake");

        protected override void OnEnable() => Tell("enable");

        protected override void Start() => Tell("start");

        protected override void Update() => Tell("update");

        protected override void LateUpdate() => Tell("late");

        protected override void OnDisable() => Tell("disable");

        protected override void OnDestroy() => Tell("destroy");

        private void Tell(string moment)
        {
            // Writing comes before the action, so callbacks caused by the action appear after the
            // one that caused them.
            Log.Add(moment);
            Act?.Invoke(moment);
        }
    }
}
