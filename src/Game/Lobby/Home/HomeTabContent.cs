using Studio.Engine;

namespace Studio.Game;

/// <summary>The tab that the player comes home to: who they are, their matches, and the way into a new one.</summary>
public sealed partial class HomeTabContent : BaseHomeTabContent
{
    /// <summary>The least height of the stage in which it looks like something.</summary>
    private const float SmallestStage = 330;

    /// <summary>The height from which the stage has room for the game's name, too.</summary>
    private const float HighStage = 760;

    private const float LogoHeight = 260;

    /// <summary>Nobody waits longer for the services: a prize that comes later waits at its button or card.</summary>
    private const double PrizePatience = 3;

    public List<PlayerProfileWidget> ProfileWidget = [];
    public PlayerLevelWidget LevelWidget = null!;
    public ResourceWidget CoinWidget = null!;

    /// <summary>Their purse, once the player may have some.</summary>
    public SceneObject SkipItsPurse = null!;

    public LobbyScrollerView LobbyScrollerView = null!;
    public SceneObject SpinnerPullDown = null!;

    /// <summary>Fills the room that the matches leave free.</summary>
    public SceneObject Stage = null!;

    /// <summary>Stands on a high stage above the dice.</summary>
    public SceneObject Logo = null!;

    public RectTransform Dice = null!;

    /// <summary>They wear what the player has chosen, and hop when they are tapped.</summary>
    public List<TapRoll> Cubes = [];

    /// <summary>What is for sale, for players who know the game a little.</summary>
    public SceneObject Deals = null!;

    /// <summary>The matches and the stage, below the deals.</summary>
    public RectTransform Middle = null!;

    private Player? _player;

    /// <inheritdoc cref="LobbyScreenView.HasAttention"/>
    private bool HasAttention => IsActiveAndEnabled && LobbyScreenView.HasAttention;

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
    }

    /// <summary>
    /// Hands over what has been won, or else announces a feature that the player has not seen yet, reminds of one, or shows the messages of
    /// the day: one of these a match. Whoever has finished no match has enough to learn.
    /// </summary>
    public override async Task PromptInterstitial()
    {
        if (await HandOver() || await Remind())
        {
            ServiceLocator.FtueUnlockingFeaturesManager.MarkSpoken();
        }
    }

    public override void Subscribe()
    {
        base.Subscribe();
        _player = GameState.Player;
        LevelUpModelEvent.Subscribe(_player, OnXpChanged);
        AchievementTierClaimedModelEvent.Subscribe(_player, OnXpChanged);
        ShowFeatureBar();
    }

    public override void Unsubscribe()
    {
        base.Unsubscribe();
        LeaveFeatureBar();
        if (_player is not null)
        {
            LevelUpModelEvent.Unsubscribe(_player, OnXpChanged);
            AchievementTierClaimedModelEvent.Unsubscribe(_player, OnXpChanged);
            _player = null;
        }
    }

    /// <summary>
    /// What events have won and a subscriber's gifts, what the goals of the last days have paid or how the league's week ended, and a level
    /// that was reached outside of matches. True when there was something.
    /// </summary>
    private async Task<bool> HandOver()
    {
        // Who was away for long finds one prize after another.
        bool hasWon = HasAttention && await HandOutEventPrizes();
        hasWon |= HasAttention && await ServiceLocator.Temple.CelebrateUnseenChest();
        if (HasAttention && await SubscriberRewardsDialog.DisplayIfRelevant())
        {
            return true;
        }

        if (HasAttention && UncollectedGoalsDialog.ShouldDisplay())
        {
            await UncollectedGoalsDialog.Display();
            return true;
        }

        if (HasAttention && ServiceLocator.Leagues.GetFirstUnclaimedReward() is { } result)
        {
            await LeagueRewardsDialog.Display(result, openLeagueDialogOnClose: true);
            return true;
        }

        return (HasAttention && await LevelUpDialog.DisplayIfDue()) || hasWon;
    }

    /// <summary>Announcements go before reminders, and these before messages.</summary>
    private async Task<bool> Remind()
    {
        var news = ServiceLocator.FtueUnlockingFeaturesManager;
        if (!HasAttention || news.HasSpoken)
        {
            return false;
        }

        if (!FtueUnlockingFeaturesManager.HasHeardNews && await TellNews())
        {
            news.MarkNewsHeard();
            return true;
        }

        if (HasAttention && await TempleReminderDialog.TryDisplay())
        {
            return true;
        }

        if (HasAttention && ServiceLocator.MOTDs.ShouldPrompt)
        {
            await MOTDDialog.Display();
            return true;
        }

        return false;
    }

    /// <summary>Opens the first announcement that is due.</summary>
    private async Task<bool> TellNews()
    {
        if (TurnProgressChestManager.IsFeatureUnlocked && !ChestHelpDialog.HasSeen)
        {
            ChestHelpDialog.Display().WrapErrors();
            return true;
        }

        if (AchievementsNewFeatureDialog.ShouldDisplay())
        {
            AchievementsNewFeatureDialog.Display();
            return true;
        }

        if (ServiceLocator.FtueUnlockingFeaturesManager.TryShowFeatureUnlockedDialog() || await TellOfSeason())
        {
            return true;
        }

        if (PiggyBankDialog.ShouldAutoShow())
        {
            PiggyBankDialog.Display("auto_popup").WrapErrors();
            return true;
        }

        if (GameState.Player.PlayerStats?.GamesPlayed > 0 && await LetrixNewFeatureDialog.ShouldDisplay() && HasAttention)
        {
            LetrixNewFeatureDialog.Display();
            return true;
        }

        return (HasAttention && await TellOfPickPrize()) || (HasAttention && TryShowBoards());
    }

    private void Render()
    {
        ProfileWidget.ForEach(widget => widget.SetupAsMe());
        LevelWidget.Render();
        CoinWidget.Init(KnownETs.Coins);
        SkipItsPurse.SetActive(SkipIts.IsUnlocked);
        ShowDeals();
        Cubes.ForEach(cube => cube.Dress(GameState.Player.Id));
        LobbyScrollerView.Refresh();
        ServiceLocator.DailyLeaderboardManager.Update();
    }

    private void OnDiceTapped() => Cubes.ForEach(cube => cube.Begin().WrapErrors());

    private void OnGemsClicked() => GetComponentInParent<LobbyScreenView>()?.OnGemHudClicked();

    private void OnXpChanged(ModelEvent evt) => LevelWidget.Render();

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

    /// <summary>Ends the tutorial that points at the button for a new match: it must not cover what comes next.</summary>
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

        await ServiceLocator.Zomper.BeginPlayNewMatch("lobby");
        EndNewGameTutorial();
    }
}
