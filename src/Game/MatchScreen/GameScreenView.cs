using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// The table on which a match is played. This screen doesn't change any state itself: it enqueues the player's commands, reads the turn's new state,
/// and shows the difference.
/// </summary>
public sealed partial class GameScreenView : ScreenView
{
    public SceneObject BackButtons = null!;
    public MatchScoreboard MatchScoreboard = null!;
    public MatchRules Rules = null!;
    public ResourceWidget CoinWidget = null!;
    public TextLabel GoalLabel = null!;
    public SceneObject ButtonContainer = null!;
    public StateSwitch ButtonStateSwitch = null!;
    public SceneObject RollFirstButton = null!;
    public SceneObject RollButton = null!;
    public SceneObject RollBonusButton = null!;
    public SceneObject SubmitButton = null!;
    public PowerUpButton ReRollPowerUpButton = null!;

    /// <summary>The hint that is shown while the player selects dice to reroll.</summary>
    public StateSwitch ReRollStateSwitch = null!;

    public CanvasGroup ReRollConfirmButton = null!;

    /// <summary>Offers gems for a video during the turn. <see cref="TurnStartVideoButton"/> does so before the first roll.</summary>
    public Button TurnVideoButton = null!;
    public TextLabel TurnVideoLabel = null!;
    public Button TurnStartVideoButton = null!;
    public TextLabel TurnStartVideoLabel = null!;
    public SceneObject DiceRollContainer = null!;
    public RectTransform DiceRollStartMarker = null!;
    public ZomperPanel ZomperPanel = null!;
    public MatchTutorialLayer TutorialContainer = null!;

    /// <summary>The match on the table, or null if there is none.</summary>
    public MatchVisit? Visit { get; private set; }

    /// <inheritdoc cref="MatchVisit.IsBusy"/>
    public bool IsBusy => Visit is { IsBusy: true };

    /// <summary>Also false until the end of a finished match has been shown completely.</summary>
    public override bool IsCalm => base.IsCalm && !IsBusy && (Visit is not { Handler.IsMatchComplete: true } || MatchEndSequence.HasToldAll);

    private PlayerTurnState Turn => Visit!.Turn;

    private static ZomperGameManager Zomper => ServiceLocator.Zomper;

    /// <summary>Shows a match on the table.</summary>
    /// <param name="simulateLookingForOpponent">True if the intro should first pretend to look for an opponent.</param>
    public static Task Show(string matchId, bool simulateLookingForOpponent)
    {
        var scene = ServiceLocator.UI.ActiveScene;
        string back = Zomper.GetMatch(matchId) is not { } match || MatchKind.Of(match).LeadsToLobby ? MainScene.LobbyScreenViewId
            : (scene?.GetActiveScreenView() as GameScreenView)?.FromView?.Id ?? "";
        return scene?.BeginShowScreenAsync(
            MainScene.GameScreenViewId, new Args(matchId, simulateLookingForOpponent), immediate: false, back: false, TransitionType.Swipe, back) ?? Task.CompletedTask;
    }

    public override void Init(BaseScene scene, string id)
    {
        base.Init(scene, id);
        MatchScoreboard.Init();
        MatchScoreboard.CollectScoreContainer = CollectScoreLabelRect.SceneObject;
        CoinWidget.Init(KnownETs.Gems);
        TutorialContainer.Tapped = () => Visit?.Tutorial.TryProgress("");
        TutorialContainer.Skipped = () => Visit?.Tutorial.Skip() ?? Task.CompletedTask;
        InitSequences();
    }

    public override async Task Setup(object? args)
    {
        await base.Setup(args);

        // The player may have come here from the end of another match, by tapping a notification.
        MatchEndSequence.MarkSeen();
        CleanUp();
        ResetUI();
        var (matchId, simulateLookingForOpponent) = (Args)args!;
        var visit = Visit = new MatchVisit(this, matchId, simulateLookingForOpponent);
        await visit.WhileHere(visit.Handler.BookTurnHandedIn());
        SetupGameBoard();
        AskForOpponent(visit).WrapErrors();
        if (visit.Handler.IsResolved)
        {
            SetupForView();
        }
        else
        {
            SetupForPlay();
        }
    }

    public override void CleanUp()
    {
        base.CleanUp();
        Visit?.Leave();
        Visit = null;
        CleanUpSequences();
        this.StopRoutines();
        ZomperPanel.Live()?.Close();
        SettingsOverlay.Live()?.Close();
    }

    public override void OnShowing(bool back)
    {
        base.OnShowing(back);
        if (Visit is { Handler.IsMatchComplete: false, Turn.Status: PlayerTurnStatus.Intro } visit)
        {
            visit.Kind.Begin(visit).WrapErrors();
        }
    }

    public override void OnShown(bool back)
    {
        base.OnShown(back);
        if (Visit is not { } visit)
        {
            return;
        }

        if (visit.Handler.IsMatchComplete)
        {
            visit.Rounds.BeginMatchEndSequence().WrapErrors();
            return;
        }

        visit.Rounds.WatchForEnd().WrapErrors();
        switch (visit.Turn.Status)
        {
            case PlayerTurnStatus.StartTurn:
                visit.Rolling.StartTurn().WrapErrors();
                break;
            case PlayerTurnStatus.TurnStarted:
                ResumeTurn();
                break;
            case PlayerTurnStatus.RoundOver:
                visit.Rounds.BeginPlayerTurnEndSequence(fromSubmit: false).WrapErrors();
                break;
        }
    }

    public override void OnHidding(bool back)
    {
        base.OnHidding(back);
        CancelHighlightScoringDice();
        CancelMessageAnimation();
        MatchEndSequence.MarkSeen();
    }

    protected override void OnEnable()
    {
        App.PauseChanged += OnPauseChanged;
        AdvertBreak.Subscribe(OnPauseChanged);
        if (GameApp.CurrentOrNull is not null)
        {
            ServiceLocator.Ads.VideoLoaded += OfferVideo;
        }
    }

    protected override void OnDisable()
    {
        App.PauseChanged -= OnPauseChanged;
        AdvertBreak.Unsubscribe(OnPauseChanged);
        if (GameApp.CurrentOrNull is not null)
        {
            ServiceLocator.Ads.VideoLoaded -= OfferVideo;
        }
    }

    /// <summary>Videos take a while to load, so the button may have to appear later.</summary>
    private void OfferVideo()
    {
        if (Visit is { IsBusy: false, Turn.Status: PlayerTurnStatus.TurnStarted } visit)
        {
            visit.Videos.Update();
        }
    }

    /// <summary>Pauses the turn's timer while the game is in the background or an advert covers it.</summary>
    private void OnPauseChanged(bool isPaused)
    {
        if (isPaused)
        {
            Visit?.Handler.PauseTurn();
        }
        else
        {
            ResumeTurn();
        }
    }

    private void ResetUI()
    {
        ResetSequences();
        ClearTrayDice();
        ClearBoard();
        HideOverlays();
    }

    private void SetupGameBoard()
    {
        var handler = Visit!.Handler;
        UpdateButtons();
        Rules.Setup();
        RenderChest();
        GoalLabel.Text = Visit.Kind.GetTitle(Visit.Match);
        BackButtons.SetActive(!handler.IsFtueMatch);
        ShowDebugInfo();
        ReRollPowerUpButton.Setup(KnownETs.ResourceReRollPowerUp, etid => Visit?.ReRoll.OnPowerUpActivated(etid));
        ReRollStateSwitch.SetState("");
    }

    internal void SetupForView() => MatchScoreboard.Setup(Visit!.MatchId, recappingLastRound: false);

    private void SetupForPlay()
    {
        // The scoreboard must be set up first, because the dice on the table add to it.
        MatchScoreboard.Setup(Visit!.MatchId, recappingLastRound: ZomperGameManager.HasTurnToShow(Visit.Match));
        if (Turn.Status == PlayerTurnStatus.TurnStarted)
        {
            SetupTrayDice();
            SetupActiveBoard();
            Visit.Rolling.HandleAfterRoll();

            // If the match hasn't received a banked turn yet, its dice are selected again.
            SelectDice(Turn.BankedDice);
        }
    }

    internal void UpdateButtons()
    {
        var status = Turn.Status;
        bool isPlaying = status is PlayerTurnStatus.StartTurn or PlayerTurnStatus.TurnStarted;
        ButtonContainer.SetActive(isPlaying);
        if (isPlaying)
        {
            ButtonStateSwitch.SetState(status == PlayerTurnStatus.StartTurn ? "roll-first" : "roll-bank");
        }

        SetPowerUpButtonsVisibility(status == PlayerTurnStatus.TurnStarted);
        Visit!.Videos.Update();
    }

    internal void SetPowerUpButtonsVisibility(bool areVisible) =>
        ReRollPowerUpButton.SceneObject.SetActive(areVisible && Feature.IsUnlocked(KnownETs.FeatureReRollPowerUp));

    /// <summary>Arguments for opening the screen.</summary>
    /// <param name="SimulateLookingForOpponent">True if the intro should first pretend to look for an opponent.</param>
    public sealed record Args(string MatchId, bool SimulateLookingForOpponent);
}
