using Studio.Engine;

namespace Studio.Game;

/// <summary>The screen that the player comes home to: a tab bar and what its tabs show.</summary>
public sealed partial class LobbyScreenView : ScreenView
{
    public TabContainer TabContainer = null!;

    /// <summary>The bar itself. With only one tab there is nothing to choose, and its room is free.</summary>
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

    /// <summary>The lobby while it is the screen that the player sees, maybe below a dialog.</summary>
    public static LobbyScreenView? Current => ServiceLocator.UI.ActiveScreen as LobbyScreenView;

    /// <summary>The player is in the lobby and can be spoken to.</summary>
    public static bool HasAttention => Current is { CanSpeak: true };

    /// <summary>Names the tab that the lobby opens when it is next shown.</summary>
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

    /// <summary>Somebody or something speaks to the player, who sees home by then.</summary>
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
            // The tutorial speaks, which may have shown the screen itself.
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
            // Whoever opens an event from its tab comes back there.
            SetAutoOpenTab(EventsTabButton.TabName);
        }
    }

    public void OnHomeButtonClicked() => HomeTabButton.OnClicked();

    /// <summary>The gem counter leads to the shop.</summary>
    public void OnGemHudClicked() => Open(ShopTabButton, "lobby_hud");

    public void OnLeaguesButtonClicked(string source) => Open(LeaguesTabButton, source);

    /// <summary>Opens the league's tab, where the lobby is what the player sees.</summary>
    /// <param name="source">What led there.</param>
    public static void OpenLeagues(string source) => Current?.OnLeaguesButtonClicked(source);

    /// <summary>The album has ended while its tab was open.</summary>
    public void OnAlbumEventExpired()
    {
        OnHomeButtonClicked();
        ShowTabs();
    }

    /// <summary>Each tab's button tells how much waits there.</summary>
    public void UpdateTabBadges()
    {
        _looks.Restart();
        foreach (var (button, tab) in Tabs)
        {
            // The last match may be counted only when the player is home already.
            button.ShowLocked(!tab.CanOpen);
            button.ShowBadge(button.SceneObject.ActiveSelf && tab.CanOpen ? tab.News : 0);
        }

        // Once the leagues have taken the shop's place, the purse leads there.
        int shopNews = ShopTabButton is { SceneObject.ActiveSelf: false, Contents: ShopTabContent shop } ? shop.News : 0;
        (HomeTabButton.Contents as HomeTabContent)?.CoinWidget.ShowBadge(shopNews);
    }

    /// <summary>The back key leads to the home tab first. From there it asks whether to quit.</summary>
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

    /// <summary>Tells what there is to tell on any tab, and lets the open one have its say.</summary>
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

            // An album that has begun has a tab.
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

    /// <summary>The other form of home takes the usual one's place.</summary>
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
            // What the events' tab leads to stands at home, and leaves room for the shop.
            ShopTabButton.SafeSetActive(true);
            EventsTabButton.SafeSetActive(false);
        }

        UpdateTabBadges();
        TabBar.SetActive(TabContainer.TabButtons.Count(button => button.SceneObject.ActiveSelf) > 1);
        TabContainer.TabButtons.ForEach(button => button.GetComponent<TabItem>()?.Fit());
    }

    /// <summary>The first answer of rewarded play may come when home is there already, and opens its tab.</summary>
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
