using Studio.Engine;

namespace Studio.Game;

/// <summary>The lobby: a tab bar with the home screen and the other tabs.</summary>
public sealed partial class LobbyScreenView : ScreenView
{
    public TabContainer TabContainer = null!;

    /// <summary>The tab bar. Hidden while there is only one tab.</summary>
    public SceneObject TabBar = null!;

    public TabButton HomeTabButton = null!;
    public TabButton? CosmeticsTabButton;
    public TabButton? ShopTabButton;
    public TabButton? AchievementsTabButton;
    public TabButton? LeaguesTabButton;
    public TabButton? EventsTabButton;
    public TabButton? AlbumTabButton;
    public TabButton? DecorationTabButton;
    public TabButton? RewardedTabButton;

    /// <summary>The home tab of players with the switch main_lobby_redesign.</summary>
    public HomeTabContentVariant? HomeTabContentVariant;

    private readonly Pulse _looks = new(1);

    /// <summary>The lobby if it is the active screen, even if a dialog covers it; otherwise null.</summary>
    public static LobbyScreenView? Current => ServiceLocator.UI.ActiveScreen as LobbyScreenView;

    /// <summary>True if the player is in the lobby, and no dialog or tutorial is open.</summary>
    public static bool HasAttention => Current is { CanSpeak: true };

    /// <summary>Sets the tab that opens when the lobby is shown next.</summary>
    public static void SetAutoOpenTab(string tabName) => GameApp.Current.Services.Own<NextTab>().Name = tabName;

    private IEnumerable<(TabButton Button, BaseHomeTabContent Tab)> Tabs =>
        from button in TabContainer.TabButtons
        where button.Contents is BaseHomeTabContent
        select (button, (BaseHomeTabContent)button.Contents!);

    public override void Init(BaseScene scene, string id)
    {
        base.Init(scene, id);
        if (GameState.Player.GetExperimentVariant(ExperimentNames.MainLobbyRedesign, 0) > 0)
        {
            TakeVariant();
        }

        foreach (var (button, tab) in Tabs)
        {
            button.SetFeature(tab.FeatureEtid);
        }

        TabContainer.OnActiveTabChanged += _ => UpdateTabBadges();
    }

    public override void OnShowing(bool back)
    {
        base.OnShowing(back);
        ServiceLocator.Zomper.SettleMatches().WrapErrors();
        ServiceLocator.RewardedPlay.OnUserDataChanged += OnRewardedUserChanged;
        ShowTabs();
        TabContainer.Init();
        var next = GameApp.Current.Services.Own<NextTab>();
        (Tabs.FirstOrDefault(each => each.Button.TabName == next.Name && each.Tab.CanOpen).Button ?? HomeTabButton).OnClicked();
        next.Name = null;
    }

    public override void OnShown(bool back)
    {
        base.OnShown(back);
        ServiceLocator.FtueUnlockingFeaturesManager.MarkHome();
        Welcome().WrapErrors();
    }

    /// <summary>
    /// Shows what the player hasn't asked for: an invitation, a tutorial, or the prompts of the lobby. Waits until the loading screen is gone.
    /// </summary>
    private async Task Welcome()
    {
        await WhileHere(MainLoadingScreen.Gone);
        FreedMemory.GiveBack();
        if (GameApp.Current.Services.Own<ReceivedInvitation>() is { IsWaiting: true } invitation)
        {
            ServiceLocator.UXScripts.PutOffCurrentScript();
            invitation.Show().WrapErrors();
        }
        else if (ServiceLocator.UXScripts.IsScriptActive || ServiceLocator.UXScripts.BeginLesson(LessonContexts))
        {
            // A tutorial is running. It may have opened the lobby itself.
        }
        else
        {
            await Speak();
        }
    }

    public override void OnHidding(bool back)
    {
        base.OnHidding(back);
        ServiceLocator.RewardedPlay.OnUserDataChanged -= OnRewardedUserChanged;
        if (EventsTabButton is { IsActive: true })
        {
            // Players who open an event from the events tab return to that tab.
            SetAutoOpenTab(EventsTabButton.TabName);
        }
    }

    public void OnHomeButtonClicked() => HomeTabButton.OnClicked();

    /// <summary>The gem counter opens the shop.</summary>
    public void OnGemHudClicked() => Open(ShopTabButton, "lobby_hud");

    public void OnLeaguesButtonClicked(string source) => Open(LeaguesTabButton, source);

    /// <summary>Opens the leagues tab if the lobby is the active screen.</summary>
    /// <param name="source">Where in the game the tab was opened, for analytics.</param>
    public static void OpenLeagues(string source) => Current?.OnLeaguesButtonClicked(source);

    /// <summary>Called when the album ends while its tab is open.</summary>
    public void OnAlbumEventExpired()
    {
        OnHomeButtonClicked();
        ShowTabs();
    }

    /// <summary>Updates the number of pending things on each tab's button.</summary>
    public void UpdateTabBadges()
    {
        _looks.Restart();
        foreach (var (button, tab) in Tabs)
        {
            // The last match may only be counted after the lobby was shown, and unlock a tab then.
            button.ShowLocked(!tab.CanOpen);
            button.ShowBadge(button.SceneObject.ActiveSelf && tab.CanOpen ? tab.News : 0);
        }

        // If the leagues have replaced the shop's tab, the gem counter opens the shop and shows its badge.
        int shopNews = ShopTabButton is { SceneObject.ActiveSelf: false, Contents: ShopTabContent shop } ? shop.News : 0;
        (HomeTabButton.Contents as HomeTabContent)?.CoinWidget.ShowBadge(shopNews);
    }

    /// <summary>The back key returns to the home tab first. On the home tab, it asks whether to quit.</summary>
    public override bool OnEscapePressed()
    {
        if (TabContainer.ActiveTab is not { } tab || tab == HomeTabButton)
        {
            return false;
        }

        if (tab.Contents?.OnEscapePressed() == true)
        {
            return true;
        }

        OnHomeButtonClicked();
        return true;
    }

    /// <summary>Shows the prompts for all tabs, then those of the open tab.</summary>
    private async Task Speak()
    {
        await foreach (var prompt in HomePrompt.FindDue(HomePrompts.OnArrival, () => CanSpeak))
        {
            ServiceLocator.FtueUnlockingFeaturesManager.MarkNewsHeard();
            await prompt.Show();
            if (IsDestroyed)
            {
                return;
            }

            // A new album unlocks its tab.
            ShowTabs();
        }

        if (CanSpeak && TabContainer.ActiveTab?.Contents is { } tab)
        {
            await tab.PromptInterstitial();
        }
    }

    protected override void Update()
    {
        if (State == ScreenState.Shown && _looks.Beats())
        {
            UpdateTabBadges();
        }
    }

    /// <summary>Replaces the usual home tab with the variant.</summary>
    private void TakeVariant()
    {
        var usual = HomeTabButton.Contents!.SceneObject;
        var place = usual.Parent!;
        usual.Destroy();
        HomeTabButton.Contents = HomeTabContentVariant = App.Layouts.Create<HomeTabContentVariant>("UI/Lobby/HomeTabVariant", place);
    }

    private void ShowTabs()
    {
        foreach (var (button, tab) in Tabs)
        {
            button.SceneObject.SetActive(tab.HasButton);
        }

        if (HomeTabContentVariant is not null)
        {
            // The events are on the home tab in this variant, so the shop takes the place of their tab.
            ShopTabButton.SafeSetActive(true);
            EventsTabButton.SafeSetActive(false);
        }

        UpdateTabBadges();
        TabBar.SetActive(TabContainer.TabButtons.Count(button => button.SceneObject.ActiveSelf) > 1);
        TabContainer.TabButtons.ForEach(button => button.GetComponent<TabItem>()?.Fit());
    }

    /// <summary>The first answer of the rewarded play service can arrive after the lobby was shown, and unlocks its tab.</summary>
    private void OnRewardedUserChanged(RewardedUser me)
    {
        if (RewardedTabButton is { SceneObject.ActiveSelf: false } && !ServiceLocator.UXScripts.IsScriptActive)
        {
            ShowTabs();
        }
    }

    private static void Open(TabButton? button, string source)
    {
        if (button?.Contents is BaseHomeTabContent { CanOpen: true } tab)
        {
            string usual = tab.StatsSource;
            tab.StatsSource = source;
            button.OnClicked();
            tab.StatsSource = usual;
        }
    }

    private sealed class NextTab
    {
        public string? Name { get; set; }
    }
}
