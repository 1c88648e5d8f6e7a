/*
 * Plays animation clips on objects built from XML layouts and checks poses, events, clip changes
 * and error reports. Make writes the layout and creates a SampleDoor, whose ClipPlayer animates
 * child parts and calls the door's methods. Time only advances through Frame or RunFor, so poses
 * can be compared at exact moments. Dispose also asserts that nothing was logged as an error, so a
 * test that provokes errors must clear them itself.
 */
using System.Numerics;

namespace Studio.Engine.Tests.Motion;

public sealed class ClipPlayerTest : IDisposable
{
    /// <summary>
    /// Keys are written as time, value and optional easing. Lid starts with an offset and a scale
    /// in the layout, so the tests can tell values relative to the layout from absolute ones.
    /// </summary>
    private const string Door = """
        <Object class="SampleDoor">
          <Object id="Animation" w="200" h="200">
            <Object name="Lid" x="10" w="50" h="50" scale="2"/>
            <Object name="Gem" active="false"/>
            <Clip name="open" length="1.2345" next="idle">
              <Part name="Lid" turn="0 0, 0.5 90 linear" move="0 0 0, 1 0 40 linear" scale="0 1, 1 1.5 linear"/>
              <Part name="Gem" active="0 false, 0.5 true"/>
              <Event at="0.5" call="OnLidOpen(3)"/>
            </Clip>
            <Clip name="idle" loop="true" alpha="0 1, 0.5 0.5 linear, 1 1 linear"/>
          </Object>
        </Object>
        """;

    private readonly string _folder = Directory.CreateTempSubdirectory("clips").FullName;
    private readonly EngineApp _app = new(new HeadlessHost(108, 192));
    private readonly LayoutStore _layouts;

    public ClipPlayerTest()
    {
        _app.Log.ToConsole = false;
        _layouts = new LayoutStore(_app, new AssetFolder(_folder), new ValueReader(_app.Styles, _app.Sprites));
        _layouts.Types.Add(typeof(ClipPlayerTest).Assembly);
    }

    public void Dispose()
    {
        // Catches errors that were logged but not noticed by the test itself.
        Assert.Empty(_app.Log.Errors);
        _app.Dispose();
        Directory.Delete(_folder, true);
    }

    [Fact]
    public void A_clip_animates_parts_relative_to_their_layout_and_calls_methods_of_its_class()
    {
        var door = Make(Door);
        var lid = door.SceneObject.Find("Lid")!.Transform;
        var opened = door.Animation.Play("open");
        _app.Frame(0.25);
        // At 0.25 s the turn is half of 90. The move is a quarter of 40 added to the layout's (10,
        // 0), and the scale is 1.125 times the layout's 2, which is 2.25.
        Assert.Equal((45, new Vector2(10, 10), 2.25f), (lid.Rotation, lid.AnchoredPosition, lid.LocalScale.X));
        Assert.Equal((false, 0), (door.SceneObject.Find("Gem")!.ActiveSelf, door.Opened));
        _app.Frame(0.25);
        Assert.Equal((true, 3), (door.SceneObject.Find("Gem")!.ActiveSelf, door.Opened));
        // Brings the time to 1.3 s, past the length of 1.2345, so idle follows. Idle doesn't
        // animate the lid, which therefore returns to its layout values.
        _app.Frame(0.8);
        Assert.True(opened.Ended.IsCompleted);
        Assert.Equal(("idle", 3), (door.Animation.Playing, door.Opened));
        // 1234.5 ms yields 1234.
        Assert.Equal(1234, door.Animation.Find("open").Milliseconds);
        Assert.Equal((0, new Vector2(10, 0), 2), (lid.Rotation, lid.AnchoredPosition, lid.LocalScale.X));
    }

    [Fact]
    public void Deactivating_an_object_resets_its_clip_and_reactivating_restarts_it()
    {
        var door = Make(Door);
        var lid = door.SceneObject.Find("Lid")!.Transform;
        door.Animation.Auto = "open";
        door.Animation.Play();
        _app.Frame(0.5);
        // Waits for an event that never comes. Deactivating must complete it, or code awaiting it
        // would hang.
        var lidEvent = door.Animation.Event("OnNever");
        door.SceneObject.SetActive(false);
        Assert.Equal((0, false, true), (lid.Rotation, door.SceneObject.Find("Gem")!.ActiveSelf, lidEvent.IsCompleted));
        Assert.Null(door.Animation.Playing);
        door.SceneObject.SetActive(true);
        _app.Frame(0.25);
        // 45 degrees is the pose at 0.25 s, so the automatic clip began again from 0 instead of
        // continuing at 0.5 s.
        Assert.Equal(45, lid.Rotation);
    }

    [Fact]
    public void A_clip_continues_from_the_new_position_of_a_part_that_code_has_moved()
    {
        var door = Make(Door);
        var lid = door.SceneObject.Find("Lid")!.Transform;
        door.Animation.Play("open");
        _app.Frame(0.25);
        lid.AnchoredPosition = new Vector2(100, 100);
        _app.Frame(0.25);
        // The position set by code becomes the new base. At 0.5 s the clip's offset is 20, giving
        // y 120, and Reset returns to this base and not to the layout's position.
        Assert.Equal(new Vector2(100, 120), lid.AnchoredPosition);
        door.Animation.Reset();
        Assert.Equal(new Vector2(100, 100), lid.AnchoredPosition);
    }

    [Fact]
    public void A_clip_missing_from_the_layout_still_calls_the_event_methods_of_its_class()
    {
        var door = Make("""<Object class="SampleDoor"><ClipPlayer id="Animation"/></Object>""");
        var end = door.Animation.Play("close");
        float length = door.Animation.Find("close").Length;
        _app.Frame(length * 0.6);
        Assert.Equal(["half"], door.Log);
        _app.Frame(length * 0.6);
        Assert.Equal(["half", "closed"], door.Log);
        Assert.True(end.Ended.IsCompleted);
        // Without a name and without an Auto clip, this reaches the method whose ClipEvent
        // attribute names no clip.
        door.Animation.Play();
        _app.RunFor(1);
        Assert.Equal(["half", "closed", "hit"], door.Log);
    }

    [Fact]
    public void Event_methods_omitted_from_a_clip_are_called_at_its_end()
    {
        // The clip schedules OnClosed only. OnHalfClosed also belongs to close, so it still has to
        // be called when the clip ends after 1 s, or code relying on it would wait in vain.
        var door = Make("""
            <Object class="SampleDoor">
              <Object id="Animation"><Clip name="close" length="1"><Event at="0.2" call="OnClosed"/></Clip></Object>
            </Object>
            """);
        door.Animation.Play("close");
        _app.Frame(0.9);
        Assert.Equal(["closed"], door.Log);
        _app.Frame(0.2);
        Assert.Equal(["closed", "half"], door.Log);
    }

    [Theory]
    [InlineData("<Clip name='a' scale='0 1, 0.5'/>", "'0.5' is not a valid key")]
    [InlineData("<Clip name='a' scale='0 1, 0.5 2 out-bak'/>", "'out-bak' is not an easing")]
    [InlineData("<Clip name='a' scale='0.5 1, 0.5 2'/>", "times must be in ascending order")]
    [InlineData("<Clip name='a' size='0 1'/>", "'size' is not one of")]
    [InlineData("<Clip name='a'><Part name='Lost' scale='0 1'/></Clip>", "'Lost', which doesn't exist")]
    [InlineData("<Clip name='a'><Event at='1' call='OnLost'/></Clip>", "'OnLost'")]
    public void Clip_errors_are_reported_with_their_line(string clip, string message)
    {
        File.WriteAllText(Path.Combine(_folder, "Door.xml"), $"<Object class='SampleDoor'>\n<ClipPlayer id='Animation'>\n{clip}</ClipPlayer></Object>");
        // Loading the template is enough to find the errors; no object is created.
        _layouts.Template("Door");
        var problem = Assert.Single(_layouts.Problems);
        Assert.Equal(3, problem.Line);
        Assert.Contains(message, problem.Message);
        // The problem was logged too, and Dispose would fail the test over it.
        _app.Log.Errors.Clear();
    }

    [Fact]
    public void Shared_clips_end_at_rest_except_for_exit_animations()
    {
        // Guards against an empty collection, with which the loop would pass without checking
        // anything.
        Assert.Contains("pop-in", _app.Clips.Names);
        foreach (string name in _app.Clips.Names)
        {
            var node = new SceneObject(name);
            node.AddComponent<Panel>();
            var player = node.AddComponent<ClipPlayer>();
            player.Play(name);
            // Stops just before the end, while the clip still determines the pose; afterwards the
            // player may have reset it.
            _app.Frame(player.Find(name).Length - 1e-4);
            bool isAtRest = node.Transform.AnchoredPosition.Length() < 2 && MathF.Abs(node.Transform.LocalScale.X - 1) < 0.01f
                && MathF.Abs(MathF.IEEERemainder(node.Transform.Rotation, 360)) < 0.1f && (node.GetComponent<CanvasGroup>()?.Alpha ?? 1) > 0.99f;
            // Names containing "out" mark exit animations, which must not end at rest; the others
            // must.
            Assert.True(isAtRest != name.Contains("out", StringComparison.Ordinal), name);
            node.Destroy();
        }
    }

    private SampleDoor Make(string layout)
    {
        File.WriteAllText(Path.Combine(_folder, "Door.xml"), layout);
        var door = _layouts.Create<SampleDoor>("Door");
        Assert.Empty(_layouts.Problems);
        return door;
    }
}

/// <summary>A component with methods that are called by its clips.</summary>
public sealed class SampleDoor : Component
{
    public ClipPlayer Animation = null!;

    public List<string> Log { get; } = [];

    public int Opened { get; private set; }

    /// <summary>
    /// Adds instead of assigning, so a second call would show up as 6.
    /// </summary>
    public void OnLidOpen(int strength) => Opened += strength;

    /// <summary>
    /// Declared before OnClosed on purpose of order: the test of a missing clip expects half first.
    /// </summary>
    [ClipEvent("close")]
    public void OnHalfClosed() => Log.Add("half");

    [ClipEvent("close")]
    public void OnClosed() => Log.Add("closed");

    [ClipEvent]
    public void OnHit() => Log.Add("hit");
}
