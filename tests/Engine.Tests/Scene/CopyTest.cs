/*
 * Checks what SceneObject.Clone copies and what it leaves shared, and that a component removed in
 * the prepare step gets no callbacks. Holder, Door and Gem form data with a cycle, while
 * Registered counts live instances in the Layer of an outside object.
 */
namespace Studio.Engine.Tests;

public sealed class CopyTest : IDisposable
{
    private readonly EngineApp _app = new(new HeadlessHost());

    [Fact]
    public void Clones_do_not_share_collections_or_records_with_the_original()
    {
        var first = new SceneObject("first").AddComponent<Holder>();
        first.Known["a"] = 1;
        var door = new Door { Gems = { new Gem() } };
        // The door and its gem now refer to each other, and the door is reachable through both
        // Doors and Open. Cloning has to remember what it has already copied, or it would run in
        // circles or make two doors.
        door.Gems[0].Door = door;
        first.Doors.Add(door);
        first.Open = door;

        var second = first.SceneObject.Clone().GetComponent<Holder>()!;
        second.Known["b"] = 2;
        second.Doors[0].Gems.Add(new Gem());
        Assert.Equal(["a"], first.Known.Keys);
        Assert.Single(door.Gems);
        Assert.NotSame(door, second.Open);
        Assert.Same(second.Doors[0], second.Open);
        // The cycle closes within the copy: its gem leads to the copied door, not to the original.
        Assert.Same(second.Open, second.Open!.Gems[0].Door);
    }

    [Fact]
    public void A_component_removed_while_cloning_gets_no_lifecycle_callbacks()
    {
        var original = new SceneObject("original");
        var counter = new SceneObject("counter");
        original.AddComponent(new Registered { Counter = counter });
        // The prepare step runs before the copy wakes up, so the removed component never raises
        // the counter.
        var copy = original.Clone(prepare: node => node.Destroy(node.GetComponent<Registered>()!));
        Assert.Equal(1, counter.Layer);
        copy.Destroy();
        // A stray OnDestroy would have lowered the counter to 0.
        Assert.Equal(1, counter.Layer);
        // Here the component stays, so the counter goes from 1 to 2 and back to 1. The clone still
        // refers to the same counter, as that is outside the cloned object.
        original.Clone().Destroy();
        Assert.Equal(1, counter.Layer);
    }

    public void Dispose() => _app.Dispose();

    private sealed class Registered : Component
    {
        public SceneObject? Counter;

        protected override void Awake() => Counter!.Layer++;

        protected override void OnDestroy() => Counter!.Layer--;
    }

    private sealed class Holder : Component
    {
        public Dictionary<string, int> Known = [];
        public List<Door> Doors = [];
        public Door? Open;
    }

    private sealed class Door : ITemplateRecord
    {
        public List<Gem> Gems = [];
    }

    private sealed class Gem : ITemplateRecord
    {
        public Door? Door;
    }
}
