using Studio.Engine;

namespace Studio.Game;

/// <summary>A tab bar: a row of buttons, of which one at a time shows its content.</summary>
public sealed class TabContainer : Component
{
    private static readonly Logger _log = Logger.For<TabContainer>();

    /// <summary>The tabs' buttons in their order on the screen.</summary>
    public List<TabButton> TabButtons = [];

    /// <summary>Opened where no tab is named; else it is the first one.</summary>
    public TabButton? DefaultTab;

    /// <summary>Stands in the layout for buttons that code adds.</summary>
    public SceneObject? TabButtonPrefab;

    /// <summary>Where added buttons go.</summary>
    public SceneObject? TabButtonContainer;

    private readonly Dictionary<string, TabButton> _tabNameToTabs = [];

    public event Action<TabButton>? OnActiveTabChanged;

    /// <summary>Null before the first tab is open.</summary>
    public TabButton? ActiveTab { get; private set; }

    /// <summary>Gets all buttons ready and opens a tab. It can be called again each time the bar is shown.</summary>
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

    /// <summary>Adds a tab whose button is made from a layout. <see cref="Init"/> must follow when all are there.</summary>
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
