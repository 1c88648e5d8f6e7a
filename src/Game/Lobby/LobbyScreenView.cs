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
    public TabButton? RewardedTabButton;
    public TabButton? DecorationTabButton;

    /// <summary>The tabs that are there only while their feature is open.</summary>
    private (TabButton? Button, int Feature)[] GatedTabs =>
    [
        (CosmeticsTabButton, KnownETs.FeatureCosmetics),
        (AchievementsTabButton, KnownETs.FeatureAchievements),
        (LeaguesTabButton, KnownETs.FeatureLeagues),
        (EventsTabButton, KnownETs.FeatureEvents),
        (RewardedTabButton, KnownETs.FeatureRewardedApp),
        (DecorationTabButton, KnownETs.FeatureDecoration),
    ];

    /// <summary>The lobby while it is the screen that the player sees, maybe below a dialog.</summary>
    public static LobbyScreenView? Current => ServiceLocator.UI.ActiveScene?.GetActiveScreenView() as LobbyScreenView;

    /// <summary>The player is in the lobby and can be spoken to.</summary>
    public static bool HasAttention => Current is { CanSpeak: true };

    /// <summary>Names the tab that the lobby opens when it is next shown.</summary>
    public static void SetAutoOpenTab(string tabName) => GameApp.Current.Services.Own<NextTab>().Name = tabName;

    public override void Init(BaseScene scene, string id)
    {
        base.Init(scene, id);
        foreach (var (button, feature) in GatedTabs)
        {
            button?.SetFeature(feature);
        }

        TabContainer.OnActiveTabChanged += _ =>
        {
            ShowShopDot();
            ShowDiceDot();
            ShowWorldDot();
            ShowEventsDot();
        };
    }

    public override void Subscribe()
    {
        base.Subscribe();
        RemoteConfigUpdatedViewEvent.Subscribe(OnRemoteConfigUpdated);
        FollowLeague(ServiceLocator.Social.Leagues);
        FollowGoals();
    }

    public override void Unsubscribe()
    {
        base.Unsubscribe();
        RemoteConfigUpdatedViewEvent.Unsubscribe(OnRemoteConfigUpdated);
        FollowLeague(null);
        LeaveGoals();
    }

    public override void OnShowing(bool back)
    {
        base.OnShowing(back);
        ServiceLocator.Zomper.SettleMatches().WrapErrors();
        ShowTabs();
        TabContainer.Init();
        var next = GameApp.Current.Services.Own<NextTab>();
        switch (next.Name)
        {
            case "events":
                EventsTabButton?.OnClicked();
                break;
            case "achievements":
                AchievementsTabButton?.OnClicked();
                break;
            case "shop":
                OnShopTabButtonClicked();
                break;
            case "cosmetics":
                CosmeticsTabButton?.OnClicked();
                break;
            case "album" when AlbumTabButton is { SceneObject.ActiveSelf: true }:
                AlbumTabButton.OnClicked();
                break;
            case "leagues":
                OnLeaguesTabButtonClicked();
                break;
            case "rewarded":
                RewardedTabButton?.OnClicked();
                break;
            default:
                OnHomeButtonClicked();
                break;
        }

        next.Name = null;
    }

    public override void OnShown(bool back)
    {
        base.OnShown(back);
        if (ServiceLocator.UXScripts.LookForAndStartScripts(UxScriptContext.LobbyScreenContext))
        {
            Stats.Count(StatsAction.ftue_view_main_lobby);
        }
        else if (TabContainer.ActiveTab?.Contents is HomeTabContent && DailyChallengeManager.TryIntroduce())
        {
            ServiceLocator.FtueUnlockingFeaturesManager.MarkNewsHeard();
        }
        else
        {
            Speak().WrapErrors();
        }
    }

    public override void OnHidding(bool back)
    {
        base.OnHidding(back);
        // A match can also be opened by a link or a reminder.
        HomeTabContent.EndNewGameTutorial();
        RememberEvents();
    }

    public void OnHomeButtonClicked() => HomeTabButton.OnClicked();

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
        }

        if (CanSpeak && TabContainer.ActiveTab?.Contents is { } tab)
        {
            await tab.PromptInterstitial();
        }
    }

    private void OnRemoteConfigUpdated(ViewEvent evt) => ShowShopDot();

    private void ShowTabs()
    {
        foreach (var (button, feature) in GatedTabs)
        {
            button.SafeSetActive(Feature.IsUnlocked(feature));
        }

        ShowAlbumTab();

        // The leagues take the shop's place in the bar.
        ShopTabButton.SafeSetActive(!Feature.IsUnlocked(KnownETs.FeatureLeagues));
        ShowShopDot();
        ShowLeagueDot();
        ShowDiceDot();
        ShowWorldDot();
        ShowGoalsDot();
        ShowEventsDot();
        ShowTabBar();
    }

    private void ShowTabBar()
    {
        TabBar.SetActive(TabContainer.TabButtons.Count(button => button.SceneObject.ActiveSelf) > 1);
        TabContainer.TabButtons.ForEach(button => button.GetComponent<TabItem>()?.Fit());
    }

    private sealed class NextTab
    {
        public string? Name { get; set; }
    }
}
