using System.Globalization;
using Studio.Engine;

namespace Studio.Game;

/// <summary>The tab that the player comes home to: who they are, their matches, and the way into a new one.</summary>
public partial class HomeTabContent : BaseHomeTabContent
{
    /// <summary>The least height of the stage in which it looks like something.</summary>
    private const float SmallestStage = 300;

    /// <summary>The height from which the stage has room for the game's name, too.</summary>
    private const float HighStage = 760;

    private const float LogoHeight = 260;

    public List<PlayerProfileWidget> ProfileWidget = [];
    public PlayerLevelWidget LevelWidget = null!;
    public ResourceWidget CoinWidget = null!;

    /// <summary>Their purse, once the player may have some.</summary>
    public SceneObject SkipItsPurse = null!;

    /// <summary>The balance of rewarded play, for who takes part.</summary>
    public SceneObject RewardedWallet = null!;
    public RewardedAppWalletWidget RewardedAppWalletWidget = null!;

    public LobbyScrollerView LobbyScrollerView = null!;
    public SceneObject SpinnerPullDown = null!;

    /// <summary>Fills the room that the matches leave free.</summary>
    public SceneObject Stage = null!;

    /// <summary>Stands on a high stage above the dice.</summary>
    public SceneObject Logo = null!;

    public RectTransform Dice = null!;

    /// <summary>The dice on the home screen. They wear what the player has chosen, and hop when they are tapped.</summary>
    public List<TapRoll> Cubes = [];

    /// <summary>The matches and the stage.</summary>
    public RectTransform Middle = null!;

    /// <summary>"chest" while a new match helps to fill one, else "normal".</summary>
    public StateSwitch ChestButtonSwitch = null!;

    public TurnProgressChestView ChestView = null!;

    private readonly Pulse _looks = new(1);
    private Player? _player;
    private float _fittedHeight;

    public override void Init(TabButton button)
    {
        base.Init(button);
        LobbyScrollerView.SpinnerPullDown = SpinnerPullDown;
        LobbyScrollerView.Reloaded -= FitStage;
        LobbyScrollerView.Reloaded += FitStage;
    }

    public override void Display()
    {
        // The rows are measured where they stand.
        SceneObject.SetActive(true);
        Render();
        base.Display();
        ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { HomeTabShown = new() });
        DailyLoginAttribution.Tell();
    }

    /// <summary>
    /// Hands over what has been won, or else announces a feature that the player has not seen yet, or reminds of something: one of these a
    /// match. Only news that has waited for a match comes after a prize.
    /// </summary>
    public override async Task PromptInterstitial()
    {
        var heard = ServiceLocator.FtueUnlockingFeaturesManager;
        await foreach (var prize in HomePrompt.FindDue(HomePrompts.Prizes, () => CanSpeak))
        {
            if (await prize.Show())
            {
                heard.MarkSpoken();
            }
        }

        if (heard.HasSpoken && !HomePrompts.IsNewsOverdue)
        {
            return;
        }

        if (FtueUnlockingFeaturesManager.CanHearNews && await HomePrompt.FindDue(HomePrompts.News, () => CanSpeak).FirstOrDefaultAsync() is { } news)
        {
            heard.MarkNewsHeard();
            await news.Show();
        }
        else if (!FtueUnlockingFeaturesManager.IsPausing && !heard.HasSpoken)
        {
            await Remind();
        }
    }

    public override void Subscribe()
    {
        base.Subscribe();
        _player = GameState.Player;
        ResourceChangedModelEvent.Subscribe(_player, OnResourceChanged);
        ServiceLocator.RewardedPlay.OnUserDataChanged += OnRewardedUserChanged;
        ShowFeatureBar();
    }

    public override void Unsubscribe()
    {
        base.Unsubscribe();
        LeaveFeatureBar();
        ServiceLocator.RewardedPlay.OnUserDataChanged -= OnRewardedUserChanged;
        if (_player is not null)
        {
            ResourceChangedModelEvent.Unsubscribe(_player, OnResourceChanged);
            _player = null;
        }
    }

    private async Task Remind()
    {
        foreach (var reminder in HomePrompts.GetReminders())
        {
            if (CanSpeak && reminder.IsDue && await reminder.Show())
            {
                ServiceLocator.FtueUnlockingFeaturesManager.MarkReminded();
                return;
            }
        }
    }

    private void Render()
    {
        ProfileWidget.ForEach(widget => widget.SetupAsMe());
        LevelWidget.Render();
        CoinWidget.Init(KnownETs.Gems);
        SkipItsPurse.SetActive(SkipIts.IsUnlocked);
        VipButton.SetActive(ShopTabContent.IsPlayerReady);
        ShowChest();
        ShowRewardedWallet();
        Cubes.ForEach(cube => cube.Dress(GameState.Player.Id));
        LobbyScrollerView.Refresh();
        ServiceLocator.DailyLeaderboardManager.Update();
    }

    private void ShowRewardedWallet()
    {
        RewardedWallet.SetActive(Feature.IsUnlocked(KnownETs.FeatureRewardedApp) && GameState.RewardedUser is not null);
        RewardedAppWalletWidget.Init();
    }

    private void ShowChest()
    {
        bool hasChest = TurnProgressChestManager.IsFeatureUnlocked && !TurnProgressChestManager.IsStateCapped(GameState.Player, GameTime.NowLocal);
        ChestButtonSwitch.State = hasChest ? "chest" : "normal";
        if (hasChest)
        {
            ChestView.Render();
        }
    }

    private void OnDiceTapped() => Cubes.ForEach(cube => cube.Begin().WrapErrors());

    private void OnGemsClicked() => GetComponentInParent<LobbyScreenView>()?.OnGemHudClicked();

    private void OnResourceChanged(ModelEvent evt)
    {
        if (evt.Subject == KnownETs.Xp.ToString(CultureInfo.InvariantCulture))
        {
            LevelWidget.Render();
        }
    }

    private void OnRewardedUserChanged(RewardedUser me) => ShowRewardedWallet();

    /// <summary>A banner that comes or goes changes the room, and a new day the chest.</summary>
    protected override void LateUpdate()
    {
        float height = Transform.Height;
        if (height != _fittedHeight)
        {
            _fittedHeight = height;
            FitStage();
        }

        if (_player is not null && _looks.Beats())
        {
            ShowChest();
        }
    }

    /// <summary>Few matches lie at the bottom, near the thumb; many take the stage's place.</summary>
    private void FitStage()
    {
        var list = LobbyScrollerView.Transform;
        float room = list.SceneObject.Parent!.Transform.Height;
        float wanted = LobbyScrollerView.ContentHeight;
        bool hasStage = room - wanted >= SmallestStage;
        list.OffsetMax = list.OffsetMax with { Y = hasStage ? wanted - room : 0 };
        Stage.SetActive(hasStage);
        Stage.Transform.OffsetMin = Stage.Transform.OffsetMin with { Y = wanted };
        bool hasLogo = room - wanted >= HighStage;
        Logo.SetActive(hasLogo);
        Dice.OffsetMax = Dice.OffsetMax with { Y = hasLogo ? -LogoHeight : 0 };
    }

    private void OnPlayerStatsClicked() => GetComponentInParent<LobbyScreenView>()?.ShowScreen(MainScene.PlayerStatsScreenViewId);

    private Task OnSettingsClicked() => SettingsDialog.Display();

    private Task OnFindPlayerClicked() => FindPlayerDialog.Display();

    /// <summary>Ends the tutorial that points at the button for a new match: the player knows the way.</summary>
    public static void EndNewGameTutorial()
    {
        if (IsNewGameTutorialActive)
        {
            ServiceLocator.UXScripts.ForceCompleteCurrentScript();
        }
    }

    private static bool IsNewGameTutorialActive => ServiceLocator.UXScripts.ActiveScript?.EntityTemplateId == KnownETs.FtueLobbyNewGame;

    private async Task OnNewBotGameClicked()
    {
        if (IsNewGameTutorialActive)
        {
            Stats.Count(StatsAction.ftue_tap_new_match);
        }

        await (MainScene.IsLessonDue ? ServiceLocator.Zomper.BeginPlayFtueMatch() : ServiceLocator.Zomper.BeginPlayNewMatch("lobby"));
        EndNewGameTutorial();
    }
}
