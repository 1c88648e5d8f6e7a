/*
 * Tests how a StateSwitch shows and hides scene objects when its state is set, repeated, forced or
 * faded. The constructor puts three objects, a, b and c, under the switch and registers them for
 * the states one and two. A test then changes the state and compares Shown, which reads back the
 * names of the visible objects. Fades move on when a test calls _app.RunFor.
 */
using Studio.Engine;

namespace Studio.Game.Tests;

public sealed class StateSwitchTest : IDisposable
{
    private readonly EngineApp _app = new(new HeadlessHost(54, 96));
    private readonly SceneObject[] _parts;
    private readonly StateSwitch _switch;

    public StateSwitchTest()
    {
        _switch = new SceneObject("Switch").AddComponent<StateSwitch>();
        _parts = [.. "abc".Select(name =>
        {
            var part = new SceneObject(name.ToString());
            part.SetParent(_switch.SceneObject);
            return part;
        })];
        // The middle object belongs to both states.
        _switch.Objects.Add(new StateSwitchObjects { Name = "one", Objects = [_parts[0], null, _parts[1]] });
        _switch.Objects.Add(new StateSwitchObjects { Name = "two", Objects = [_parts[1], _parts[2]] });
    }

    /// <summary>
    /// A part without a CanvasGroup counts as alpha 1. Names come in the order of _parts, whatever
    /// the order inside a state.
    /// </summary>
    private string Shown => string.Concat(_parts.Where(part => part.ActiveSelf && (part.GetComponent<CanvasGroup>()?.Alpha ?? 1) > 0).Select(part => part.Name));

    [Theory]
    [InlineData(true, "one", "ab")]
    [InlineData(true, "two", "bc")]
    [InlineData(true, "none", "")]
    [InlineData(false, "one", "a")]
    [InlineData(false, "two", "bc")]
    public void The_state_determines_which_objects_are_visible(bool setOnlyActive, string state, string shown)
    {
        // With the flag off, state one ends as a alone, because the shared b also belongs to two,
        // which isn't current.
        _switch.SetOnlyActive = setOnlyActive;
        _switch.State = state;
        Assert.Equal(shown, Shown);
        Assert.Equal(state, _switch.State);
    }

    [Fact]
    public void Setting_the_same_state_again_changes_nothing_unless_forced()
    {
        _switch.State = "one";
        _parts[0].SetActive(false);
        _switch.State = "one";
        Assert.Equal("b", Shown);
        _switch.SetState("one");
        Assert.Equal("ab", Shown);
    }

    [Fact]
    public void States_fade_into_each_other()
    {
        foreach (var part in _parts)
        {
            part.AddComponent<CanvasGroup>();
        }

        _switch.State = "one";
        var fade = _app.Do(() => _switch.SetStateFade("two", 0.4f));
        _app.RunFor(0.2);
        Assert.False(fade.IsCompleted);
        Assert.InRange(_parts[0].GetComponent<CanvasGroup>()!.Alpha, 0.01f, 0.99f);
        Assert.False(_parts[0].GetComponent<CanvasGroup>()!.BlocksTouches);
        _app.RunFor(0.3);
        Assert.True(fade.IsCompleted);
        Assert.Equal("bc", Shown);
        // Fading to the state already shown completes without any time passing.
        Assert.True(_app.Do(() => _switch.SetStateFade("two", 0.4f)).IsCompleted);
        _app.Do(() => _switch.State = "one");
        // The fade hid a, so setting State directly must also leave its alpha above zero.
        Assert.Equal("ab", Shown);
    }

    public void Dispose() => _app.Dispose();
}
