using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// The table on which a match is played. It changes nothing itself: it sends the player's commands, reads the turn again, and
/// shows the difference.
/// </summary>
public sealed partial class GameScreenView : ScreenView
{
    private static readonly Logger _log = Logger.For<GameScreenView>();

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

    private Args? _args;
    private ZomperMatchHandler? _matchHandler;
    private bool _isRolling;
    private bool _isSubmitting;

    /// <summary>Matches that are left for good, not for the lobby.</summary>
    private static readonly string[] _eventMatches = ["duel_journey", "ranking_challenge", "play_offs", "solo_challenge"];

    /// <summary>A second tap, even in the same frame, does not begin anything else.</summary>
    public bool IsBusy => _isRolling || _isReRolling || _isSubmitting;

    public string MatchId => _args?.MatchId ?? "";

    private PlayerTurnState Turn => _matchHandler!.PlayerTurnState;

    private static ZomperGameManager Zomper => ServiceLocator.Zomper;

    /// <summary>Opens the table for a match.</summary>
    /// <param name="matchId">The match to play.</param>
    /// <param name="simulateLookingForOpponent">The opening looks around for an opponent first.</param>
    public static Task Show(string matchId, bool simulateLookingForOpponent)
    {
        string back = _eventMatches.Contains(matchId) ? "" : MainScene.LobbyScreenViewId;
        return ServiceLocator.UI?.ActiveScene?.BeginShowScreenAsync(
            MainScene.GameScreenViewId, new Args(matchId, simulateLookingForOpponent), immediate: false, back: false, TransitionType.Swipe, back) ?? Task.CompletedTask;
    }

    public override void Init(BaseScene scene, string id)
    {
        base.Init(scene, id);
        MatchScoreboard.Init();
        MatchScoreboard.CollectScoreContainer = CollectScoreLabelRect.SceneObject;
        CoinWidget.Init(KnownETs.Coins);
        TutorialContainer.Tapped = ProgressTutorial;
        TutorialContainer.Skipped = OnSkipTutorial;
        InitSequences();
    }

    public override async Task Setup(object? args)
    {
        await base.Setup(args);
        CleanUp();
        ResetUI();
        _args = args as Args;
        _matchHandler = new ZomperMatchHandler();
        _matchHandler.Init(MatchId);
        await _matchHandler.BookTurnHandedIn();
        SetupGameBoard();
        if (_matchHandler.IsResolved)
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
        CleanUpSequences();
        this.StopRoutines();
        _matchHandler?.PauseTurn();
        _matchHandler = null;
        EndTutorial();
        ZomperPanel.Live()?.Close();
        _reRollPromise?.TrySetResult(false);
        SettingsOverlay.Live()?.Close();
    }

    public override void OnShowing(bool back)
    {
        base.OnShowing(back);
        if (_matchHandler is { IsMatchComplete: false } && Turn.Status == PlayerTurnStatus.Intro)
        {
            BeginIntroSequence().WrapErrors();
        }
    }

    public override void OnShown(bool back)
    {
        base.OnShown(back);
        if (_matchHandler is null)
        {
            return;
        }

        if (_matchHandler.IsMatchComplete)
        {
            BeginMatchEndSequence().WrapErrors();
            return;
        }

        this.StartRoutine(WatchForEnd());
        switch (Turn.Status)
        {
            case PlayerTurnStatus.StartTurn:
                StartTurn().WrapErrors();
                break;
            case PlayerTurnStatus.TurnStarted:
                _matchHandler.ResumeTurn();
                break;
            case PlayerTurnStatus.RoundOver:
                BeginPlayerTurnEndSequence(fromSubmit: false).WrapErrors();
                break;
        }
    }

    public override void OnHidding(bool back)
    {
        base.OnHidding(back);
        CancelHighlightScoringDice();
        CancelMessageAnimation();
    }

    protected override void OnEnable() => App.PauseChanged += OnPauseChanged;

    protected override void OnDisable() => App.PauseChanged -= OnPauseChanged;

    /// <summary>The turn's clock stands still while the game is in the background.</summary>
    private void OnPauseChanged(bool isPaused)
    {
        if (isPaused)
        {
            _matchHandler?.PauseTurn();
        }
        else if (!_isTutorialActive)
        {
            _matchHandler?.ResumeTurn();
        }
    }

    private void ResetUI()
    {
        _isRolling = _isSubmitting = _isReRolling = _isZomperAnimPlaying = false;
        ResetSequences();
        ClearTrayDice();
        ClearBoard();
        HideOverlays();
    }

    private void SetupGameBoard()
    {
        UpdateButtons();
        Rules.Setup();
        GoalLabel.Text = Loc.alize("match_goal", "goal", _matchHandler!.MatchTuning.ScoreWinGoal.ToString("N0", System.Globalization.CultureInfo.CurrentCulture));
        BackButtons.SetActive(!_matchHandler.IsFtueMatch);
        ShowDebugInfo();
        SetupPowerUpButtons();
    }

    private void SetupForView() => MatchScoreboard.Setup(MatchId, recappingLastRound: false);

    private void SetupForPlay()
    {
        // The scoreboard comes first: what lies on the table adds to it.
        MatchScoreboard.Setup(MatchId, recappingLastRound: Turn.Status == PlayerTurnStatus.RoundOver);
        if (Turn.Status == PlayerTurnStatus.TurnStarted)
        {
            SetupTrayDice();
            SetupActiveBoard();
            HandleAfterRoll();
        }
    }

    private void UpdateButtons()
    {
        var status = Turn.Status;
        bool isPlaying = status is PlayerTurnStatus.StartTurn or PlayerTurnStatus.TurnStarted;
        ButtonContainer.SetActive(isPlaying);
        if (isPlaying)
        {
            ButtonStateSwitch.SetState(status == PlayerTurnStatus.StartTurn ? "roll-first" : "roll-bank");
        }

        SetPowerUpButtonsVisibility(status == PlayerTurnStatus.TurnStarted);
    }

    /// <summary>What the screen is opened with.</summary>
    /// <param name="MatchId">The match to play.</param>
    /// <param name="SimulateLookingForOpponent">The opening looks around for an opponent first.</param>
    public sealed record Args(string MatchId, bool SimulateLookingForOpponent);
}
