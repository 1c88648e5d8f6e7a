using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// The table on which a match is played. It changes nothing itself: it sends the player's commands, reads the turn again, and
/// shows the difference.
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

    /// <summary>What is said while dice are chosen.</summary>
    public StateSwitch ReRollStateSwitch = null!;

    public CanvasGroup ReRollConfirmButton = null!;

    /// <summary>Gems for a video, beside the power-up and before the first roll.</summary>
    public Button TurnVideoButton = null!;
    public TextLabel TurnVideoLabel = null!;
    public Button TurnStartVideoButton = null!;
    public TextLabel TurnStartVideoLabel = null!;
    public SceneObject DiceRollContainer = null!;
    public RectTransform DiceRollStartMarker = null!;
    public ZomperPanel ZomperPanel = null!;
    public MatchTutorialLayer TutorialContainer = null!;

    /// <summary>The match on the table; null while there is none.</summary>
    public MatchVisit? Visit { get; private set; }

    /// <inheritdoc cref="MatchVisit.IsBusy"/>
    public bool IsBusy => Visit is { IsBusy: true };

    /// <summary>A match that is over is told to its end first.</summary>
    public override bool IsCalm => base.IsCalm && !IsBusy && (Visit is not { Handler.IsMatchComplete: true } || MatchEndSequence.HasToldAll);

    private PlayerTurnState Turn => Visit!.Turn;

    private static ZomperGameManager Zomper => ServiceLocator.Zomper;

    /// <summary>Opens the table for a match.</summary>
    /// <param name="simulateLookingForOpponent">The opening looks around for an opponent first.</param>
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

        // A message may have called the player away from the end of another match.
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

    /// <summary>Videos take a while to come.</summary>
    private void OfferVideo()
    {
        if (Visit is { IsBusy: false, Turn.Status: PlayerTurnStatus.TurnStarted } visit)
        {
            visit.Videos.Update();
        }
    }

    /// <summary>The turn's clock stands still while the game is in the background or an advert covers it.</summary>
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
        // The scoreboard comes first: what lies on the table adds to it.
        MatchScoreboard.Setup(Visit!.MatchId, recappingLastRound: ZomperGameManager.HasTurnToShow(Visit.Match));
        if (Turn.Status == PlayerTurnStatus.TurnStarted)
        {
            SetupTrayDice();
            SetupActiveBoard();
            Visit.Rolling.HandleAfterRoll();

            // A turn that the match has not taken yet lies there as it was banked.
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

    /// <summary>What the screen is opened with.</summary>
    /// <param name="SimulateLookingForOpponent">The opening looks around for an opponent first.</param>
    public sealed record Args(string MatchId, bool SimulateLookingForOpponent);
}
