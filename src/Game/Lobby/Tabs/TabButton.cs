using Studio.Engine;

namespace Studio.Game;

/// <summary>A button of a tab bar. If its feature is locked, a click only shows how to unlock it.</summary>
public sealed class TabButton : Component
{
    private static readonly Logger _log = Logger.For<TabButton>();

    /// <summary>Shown while this is the active tab.</summary>
    public SceneObject? ActiveState;

    /// <summary>Shown while another tab is active.</summary>
    public SceneObject? InactiveState;

    public SceneObject? BadgeContainer;
    public TextLabel? BadgeText;

    /// <summary>Labels that show the tab's name, in addition to the one of the <see cref="TabItem"/>.</summary>
    public List<TextLabel?>? Labels;

    /// <summary>The content that the button opens.</summary>
    public TabContent? Contents;

    /// <summary>The tab's unique name in its bar.</summary>
    public string TabName = "";

    /// <summary>Shows how to unlock the tab.</summary>
    public Tooltip? Tooltip;

    /// <summary>Shown on a locked tab.</summary>
    public SceneObject? Lock;

    private int _featureEtid;

    /// <summary>If set, handles all clicks instead of opening the tab.</summary>
    public Action<TabButton>? ClickOverrideHandler { get; set; }

    public TabContainer? Container { get; private set; }

    public bool IsActive => Contents?.IsOpen == true;

    public void Init(TabContainer container)
    {
        Container = container;
        Contents?.Init(this);
        Tooltip?.Hide();
    }

    /// <summary>Shows the number of pending things, or an exclamation mark if the feature is new.</summary>
    public void ShowBadge(int count)
    {
        bool isNew = _featureEtid > 0 && FtueUnlockingFeaturesManager.IsNew(_featureEtid);
        BadgeContainer.SafeSetActive(count > 0 || isNew);
        BadgeText.SafeSetText(count > 0 ? StringUtils.FormatNumber(count) : "!");
    }

    /// <summary>Shows whether the tab is locked.</summary>
    public void ShowLocked(bool isLocked)
    {
        Lock.SafeSetActive(isLocked);
        if (GetComponent<TabItem>() is { } item)
        {
            item.Icon.IsGrey = isLocked;
        }
    }

    public void SetFeature(int etid) => _featureEtid = etid;

    public void SetLabel(string label)
    {
        Labels?.SafeSetText(label);
        GetComponent<TabItem>()?.Label.SafeSetText(label);
    }

    /// <summary>Shows whether this is the active tab.</summary>
    public void ShowActive(bool isActive)
    {
        ActiveState.SafeSetActive(isActive);
        InactiveState.SafeSetActive(!isActive);
        GetComponent<TabItem>()?.Choose(isActive);
    }

    public Task PopTooltip(string text) => Tooltip?.ShowAsync(text) ?? Task.CompletedTask;

    /// <summary>Opens the tab. Also called by code to open it as if it were tapped.</summary>
    public void OnClicked()
    {
        if (ClickOverrideHandler is { } handler)
        {
            handler(this);
        }
        else if (IsActive)
        {
            // The tab is already open.
        }
        else if (Tooltip is not null && _featureEtid > 0 && !Feature.IsUnlocked(_featureEtid))
        {
            PopTooltip(Feature.GetLockedHint(_featureEtid)).WrapErrors();
        }
        else
        {
            _log.Info($"Setting {TabName} active");
            float side = Container is { ActiveTab: { } last } bar && bar.TabButtons.IndexOf(last) > bar.TabButtons.IndexOf(this) ? -1 : 1;
            if (_featureEtid > 0)
            {
                FtueUnlockingFeaturesManager.MarkMet(_featureEtid);
            }

            Container?.SetTabActive(TabName);
            Contents?.ComeIn(side);
        }
    }
}
