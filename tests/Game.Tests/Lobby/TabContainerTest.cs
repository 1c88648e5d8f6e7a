/*
 * Builds a bar of three tabs by hand, the last of them locked, and checks which tab is open after
 * taps. The constructor connects buttons, contents and event handlers before it calls Init, which
 * opens the first tab. Tests read the open tabs from Shown and the order of events from _changes.
 */
using Studio.Engine;

namespace Studio.Game.Tests;

public sealed class TabContainerTest : IDisposable
{
    private const int Locked = 97143;

    private readonly ScreenGame _screen = new(("e_locked", new EntityTemplate
    {
        EntityTemplateId = Locked,
        Components = new() { Feature = new() { Requirements = new() { Unlock = { new Requirement { RequirementType = RequirementType.Unachieveable } } } } },
    }));

    /// <summary>
    /// Receives a tab's name when it opens, and the name with a leading "-" when its content is
    /// hidden.
    /// </summary>
    private readonly List<string> _changes = [];
    private readonly TabContainer _tabs;

    public TabContainerTest()
    {
        _tabs = _screen.Do(() => new SceneObject("Tabs").AddComponent<TabContainer>());
        // Subscribed before Init, so that the opening of the first tab is recorded too.
        _tabs.OnActiveTabChanged += tab => _changes.Add(tab.TabName);
        foreach (string name in new[] { "home", "shop", "events" })
        {
            var button = _screen.Make<TabButton>();
            button.TabName = name;
            button.Contents = _screen.Do(() => new SceneObject(name).AddComponent<TabContent>());
            button.Contents.OnHidden += () => _changes.Add("-" + name);
            _tabs.TabButtons.Add(button);
        }

        _tabs.TabButtons[2].SetFeature(Locked);
        _screen.Do(() => _tabs.Init());
    }

    private IEnumerable<string> Shown => _tabs.TabButtons.Where(tab => tab.IsActive).Select(tab => tab.TabName);

    public void Dispose() => _screen.Dispose();

    [Fact]
    public void One_tab_is_open_at_a_time_and_a_second_tap_changes_nothing()
    {
        _screen.Do(_tabs.TabButtons[1].OnClicked);
        _screen.Do(_tabs.TabButtons[1].OnClicked);
        Assert.Equal(["shop"], Shown);

        // When the bar is shown again, its first tab is open.
        _screen.Do(() => _tabs.Init());
        Assert.Equal(["home"], Shown);
        // Init opens home, the first tap swaps it for shop, the second tap adds nothing, and the
        // second Init swaps back.
        Assert.Equal(["home", "-home", "shop", "-shop", "home"], _changes);
    }

    [Fact]
    public void Tapping_a_locked_tab_only_shows_its_tooltip()
    {
        var tab = _tabs.TabButtons[2];
        _screen.Do(tab.OnClicked);
        _screen.Run(0.5);
        Assert.Equal(["home"], Shown);
        Assert.True(tab.Tooltip!.SceneObject.ActiveSelf);
    }
}
