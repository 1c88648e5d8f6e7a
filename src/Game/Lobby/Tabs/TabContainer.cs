using Studio.Engine;

namespace Studio.Game;

/// <summary>A tab bar: a row of buttons, and the content of the active one.</summary>
public sealed class TabContainer : Component
{
    private static readonly Logger _log = Logger.For<TabContainer>();

    /// <summary>The buttons in the order of the bar.</summary>
    public List<TabButton> TabButtons = [];

    /// <summary>The tab that opens if no other is requested. If null, the first one.</summary>
    public TabButton? DefaultTab;

    /// <summary>A placeholder in the layout, which is hidden once code has added buttons.</summary>
    public SceneObject? TabButtonPrefab;

    /// <summary>The parent of buttons that are added by code.</summary>
    public SceneObject? TabButtonContainer;

    private readonly Dictionary<string, TabButton> _tabNameToTabs = [];

    public event Action<TabButton>? OnActiveTabChanged;

    /// <summary>The active tab, or null before <see cref="Init"/>.</summary>
    public TabButton? ActiveTab { get; private set; }

    /// <summary>Initialises all buttons and opens a tab. Can be called each time the bar is shown.</summary>
    public void Init(string? initialTab = null)
    {
        _tabNameToTabs.Clear();
        foreach (var button in TabButtons)
        {
            if (!_tabNameToTabs.TryAdd(button.TabName, button))
            {
                _log.Error($"Duplicate tab name {button.TabName}");
                _tabNameToTabs[button.TabName] = button;
            }
        }

        foreach (var button in TabButtons)
        {
            button.Init(this);
            button.Contents.SafeSetActive(false);
        }

        SetTabActive(string.IsNullOrEmpty(initialTab) ? (DefaultTab ?? TabButtons[0]).TabName : initialTab);
    }

    /// <summary>Adds a tab with a button from a layout. Call <see cref="Init"/> after all tabs were added.</summary>
    public async Task<TabButton> AddTab(string tabName, string tabLabel, SceneObject content, AssetRef buttonPrefab)
    {
        var added = await ServiceLocator.AssetManager.CreateAsset(buttonPrefab)
            ?? throw new InvalidOperationException($"There is no tab button {buttonPrefab.Path}");
        added.SetParent(TabButtonContainer ?? SceneObject);
        added.Transform.Stretch();
        var button = added.GetComponent<TabButton>() ?? throw new InvalidOperationException($"{buttonPrefab.Path} is not a tab button");
        button.Contents = content.GetOrAddComponent<TabContent>();
        button.SetLabel(tabLabel);
        button.TabName = tabName;
        TabButtons.Add(button);
        added.SetActive(true);
        TabButtonPrefab.SafeSetActive(false);
        return button;
    }

    public void SetTabActive(string name)
    {
        if (!_tabNameToTabs.TryGetValue(name, out var button))
        {
            _log.Error($"Unknown tab name {name}");
            return;
        }

        if (button == ActiveTab && button.IsActive)
        {
            return;
        }

        ActiveTab?.Contents?.Hide();
        ActiveTab = button;
        foreach (var other in TabButtons)
        {
            other.ShowActive(other == button);
        }

        button.Contents?.Display();
        OnActiveTabChanged?.Invoke(button);
    }
}
