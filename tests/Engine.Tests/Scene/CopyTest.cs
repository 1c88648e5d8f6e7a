namespace Studio.Engine.Tests;

public sealed class CopyTest : IDisposable
{
    private readonly EngineApp _app = new(new HeadlessHost());

    [Fact]
    public void Copies_share_no_collection_and_no_record()
    {
        var first = new SceneObject("first").AddComponent<Holder>();
        first.Known["a"] = 1;
        var door = new Door { Gems = { new Gem() } };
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
        Assert.Same(second.Open, second.Open!.Gems[0].Door);
    }

    public void Dispose() => _app.Dispose();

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
