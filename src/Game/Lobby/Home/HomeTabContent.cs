using System.Globalization;
using Studio.Engine;

namespace Studio.Game;

/// <summary>The home tab, with the player's profile, their matches, and the button for a new one.</summary>
public partial class HomeTabContent : BaseHomeTabContent
{
    /// <summary>The minimum height of the stage. It is hidden if there is less space.</summary>
    private const float SmallestStage = 300;

    /// <summary>The minimum height of the stage for showing the game's logo too.</summary>
    private const float HighStage = 760;

    private const float LogoHeight = 260;

    public List<PlayerProfileWidget> ProfileWidget = [];
    public PlayerLevelWidget LevelWidget = null!;
    public ResourceWidget CoinWidget = null!;

    /// <summary>Shown once the player can have Skip-Its.</summary>
    public SceneObject SkipItsPurse = null!;

    /// <summary>The balance of rewarded play, for players who take part.</summary>
    public SceneObject RewardedWallet = null!;
    public RewardedAppWalletWidget RewardedAppWalletWidget = null!;

    public LobbyScrollerView LobbyScrollerView = null!;
    public SceneObject SpinnerPullDown = null!;

    /// <summary>Fills the space above the matches.</summary>
    public SceneObject Stage = null!;

    /// <summary>Shown above the dice if the stage is high enough.</summary>
    public SceneObject Logo = null!;

    public RectTransform Dice = null!;

    /// <summary>The dice on the stage. They have the look that the player has chosen, and hop when tapped.</summary>
    public List<TapRoll> Cubes = [];

    /// <summary>Contains the matches and the stage.</summary>
    public RectTransform Middle = null!;

    /// <summary>"chest" while the player can still fill chests today, otherwise "normal".</summary>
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
        // The object must be active first, because the rows are measured.
        SceneObject.SetActive(true);
        Render();
        base.Display();
        ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { HomeTabShown = new() });
        DailyLoginAttribution.Tell();
    }

    /// <summary>
    /// Shows pending prizes, or else something new, a reminder or an offer. After a prize, only an overdue announcement can follow.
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

    /// <summary>The height changes when a banner appears or disappears, and the chest when a new day begins.</summary>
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

    /// <summary>A short list of matches is at the bottom, close to the thumb, with the stage above it. A long list takes the stage's space.</summary>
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

    /// <summary>Completes the tutorial that points at the button for a new match, because the player has found it.</summary>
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
