using Studio.Engine;

namespace Studio.Game;

/// <summary>The play-offs' screen: the entry, the bracket with its fifteen matches, and the other results between the player's matches.</summary>
public sealed partial class PlayOffsBracketView : ScreenView
{
    /// <summary>The matches of the bracket by number.</summary>
    public List<PlayOffsBracketNode> BracketNodes = [];

    /// <summary>The matches of each round. Only one round is visible at a time.</summary>
    public List<SceneObject> Rounds = [];

    /// <summary>The rounds on the path to the cup: "next", "now" or "won".</summary>
    public List<StateSwitch> Stages = [];

    /// <summary>The player's progress towards the cup.</summary>
    public ProgressBar Way = null!;

    /// <summary>The player's picture, which moves from round to round.</summary>
    public RoundAvatar MyFace = null!;

    public TextLabel HeaderText = null!;
    public ResourceWidget Gems = null!;

    /// <summary>"default", "initializing", "advancing", "paused", "lost" or "champion".</summary>
    public StateSwitch MainStateSwitch = null!;

    public TextLabel CountdownLabel = null!;
    public SceneObject CountdownContainer = null!;

    /// <summary>"free" or "cost".</summary>
    public StateSwitch Entry = null!;

    public TextLabel CostButtonLabel = null!;
    public TextLabel FreeEntryLabel = null!;
    public SceneObject ContinueButton = null!;
    public RoundAvatar ChampionIcon = null!;
    public TextLabel ChampionName = null!;
    public List<TextLabel> ChampionRewardLabels = [];

    private static readonly Logger _log = Logger.For<PlayOffsBracketView>();

    private readonly Pulse _looks = new(0.5);
    private readonly OneAtATime _taps = new();

    /// <summary>The price of a run in gems.</summary>
    private readonly ShownTerms<int> _entry;

    /// <summary>A prize that was paid when the run was closed, and must still be shown.</summary>
    private IReadOnlyList<Grant>? _latePrize;

    /// <summary>True if the player has missed the next match, but hasn't been told yet.</summary>
    private bool _hasMissedMatch;

    private CancellationTokenSource? _presentation;

    public PlayOffsBracketView() => _entry = new(() => PlayOffs.GetEntryCost(), ShowEntry);

    private static PlayOffsManager PlayOffs => ServiceLocator.PlayOffs;

    private static PlayOffsLocalState Run => PlayOffs.GetState();

    public override async Task Setup(object? args)
    {
        await base.Setup(args);
        if (PlayOffs.IsForceCloseExpired)
        {
            bool wasIn = Run.Phase is not PlayOffsPhase.PlayOffsLost;
            _latePrize = await PlayOffs.CloseRun();
            _hasMissedMatch = wasIn && _latePrize is null;
        }
    }

    public override void OnShowing(bool back)
    {
        base.OnShowing(back);
        SuppressBanner();
        Gems.Init(KnownETs.Gems);
        ChampionRewardLabels.ForEach(label => label.Text = StringUtils.FormatNumber(PlayOffs.ChampionReward));
        if (Me.Profile is { } me)
        {
            MyFace.Show(me);
        }

        Draw();
        if (Run.Phase != PlayOffsPhase.PlayOffsIdle)
        {
            LoadFaces().WrapErrors();
        }
    }

    public override void OnShown(bool back)
    {
        base.OnShown(back);
        _log.Info($"The bracket shows the phase {Run.Phase} in round {Run.CurrentRound}");
        ResumeActivePhase();
        if (_latePrize is { } prize)
        {
            _latePrize = null;
            PlayOffsManager.Celebrate(prize).WrapErrors();
        }
        else if (_hasMissedMatch)
        {
            _hasMissedMatch = false;
            AlertDialog.Display(Loc.alize("play_offs_missed_header"), Loc.alize("play_offs_missed_body")).WrapErrors();
        }
    }

    public override void CleanUp()
    {
        base.CleanUp();
        CancelPresentation();
    }

    /// <summary>Leaves the play-offs. Asks for confirmation during a run. A champion receives the prize first.</summary>
    public override void Back() => _taps.Run(Leave).WrapErrors();

    protected override void Update()
    {
        if (State == ScreenState.Shown && Run.Phase == PlayOffsPhase.PlayOffsIdle && _looks.Beats())
        {
            _entry.Draw();
        }
    }

    private async Task Leave()
    {
        switch (Run.Phase)
        {
            case PlayOffsPhase.PlayOffsIdle:
                break;
            case PlayOffsPhase.PlayOffsLost:
                await Close();
                break;
            case PlayOffsPhase.PlayOffsChampion:
                await Claim();
                break;
            default:
                if (!await WhileHere(PlayOffsMatch.AskToLeave()))
                {
                    return;
                }

                await Close();
                break;
        }

        base.Back();
    }

    private void OnHelpClicked() => PlayOffsTutorialDialog.Display();

    private Task OnPlayClicked() => _taps.Run(Enter);

    /// <summary>Continues after a defeat.</summary>
    private Task OnContinueClicked() => _taps.Run(async () =>
    {
        await Close();
        Draw();
    });

    private Task OnClaimClicked() => _taps.Run(Claim);

    /// <summary>Tries again to open the match.</summary>
    private Task OnGoOnClicked() => _taps.Run(StartMatch);

    private async Task Enter()
    {
        if (Run.Phase != PlayOffsPhase.PlayOffsIdle || !_entry.Hold(out int cost))
        {
            return;
        }

        switch (await LoadingScreen.During("", () => PlayOffs.EnterTournament(cost)))
        {
            case PlayOffsEntry.Entered when State is ScreenState.Shown:
                Present(ShowDraw);
                break;
            case PlayOffsEntry.TooExpensive:
                await ShopDialog.Display(ShoppingContext.Coins, "play_offs");
                break;
            case PlayOffsEntry.NobodyThere:
                AlertDialog.Display(Loc.alize("play_offs_error_header"), Loc.alize("play_offs_error_body")).WrapErrors();
                break;
        }
    }

    private async Task Claim()
    {
        if (await PlayOffs.ClaimRewards() is { } prize)
        {
            await WhileHere(PlayOffsManager.Celebrate(prize));
        }

        Draw();
    }

    private async Task Close()
    {
        CancelPresentation();
        await PlayOffs.CloseRun();
    }

    private async Task StartMatch()
    {
        if (!await ServiceLocator.Zomper.BeginPlayPreparedMatch(PlayOffsManager.PlayOffsMatchId, PlayOffs.BeginPlayOffsMatch, "play_offs", "play_match_error")
            && State == ScreenState.Shown)
        {
            Draw();
            MainStateSwitch.SetState("paused");
        }
    }

    private void ShowEntry(int cost)
    {
        bool isFree = cost == 0;
        Entry.State = isFree ? "free" : "cost";
        CostButtonLabel.Text = StringUtils.FormatNumber(cost);
        FreeEntryLabel.SceneObject.SetActive(!isFree);
        Countdown.Begin(FreeEntryLabel, GameTime.Now + PlayOffs.GetTimeUntilFreeEntry(), key: "play_offs_free_in");
    }
}
