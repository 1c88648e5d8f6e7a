using System.Collections;
using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Tells how a match ended, hands its rewards over, and leads to the next match or home.</summary>
public sealed partial class MatchEndSequence : SequenceBehaviour
{
    /// <summary>The room that the players' wins take on the board.</summary>
    private const float WinsHeight = 72;

    public SceneObject Container = null!;
    public ClipPlayer ShowAnimation = null!;
    public StateSwitch OutcomeStateSwitch = null!;
    public TextLabel LostHeaderLabel = null!;
    public TextLabel DrawHeaderLabel = null!;
    public ResourceWidget GemsWidget = null!;

    /// <summary>What features tell of the match in a few words.</summary>
    public List<Chip> Notes = [];

    public PlayerProfileWidget PlayerProfile = null!;
    public TextLabel PlayerScoreLabel = null!;
    public Chip PlayerWins = null!;
    public PlayerProfileWidget OpponentProfile = null!;
    public TextLabel OpponentScoreLabel = null!;
    public Chip OpponentWins = null!;

    /// <summary>Lies behind the two players.</summary>
    public RectTransform Board = null!;

    /// <summary>The two players with all that is told of them.</summary>
    public RectTransform Sides = null!;

    public CanvasGroup RewardsContainer = null!;
    public List<RewardLineItem> RewardItems = [];

    /// <summary>"default", or "x2" for players who may double the rewards by a video.</summary>
    public StateSwitch RewardButtonStateSwitch = null!;

    public MatchEndLevel Level = null!;

    public CanvasGroup ButtonsContainer = null!;
    public StateSwitch ButtonStateSwitch = null!;
    public TextLabel NextGameBadgeLabel = null!;

    /// <summary>Everything but the large button.</summary>
    public SceneObject OtherExits = null!;
    public SceneObject RematchButton = null!;

    /// <summary>Where the parts stand that features bring.</summary>
    public SceneObject Places = null!;

    /// <summary>How long the result stands alone. The rewards come while it still moves to its place.</summary>
    private const double ResultSeconds = 0.3;

    private EndState _state = new();

    /// <summary>The kinds of parts that have had something to show.</summary>
    public IReadOnlyCollection<Type> Shown => _state.Shown;

    public MatchEndSummary Summary { get; private set; } = null!;

    /// <summary>Nothing more comes by itself, and the player can go on.</summary>
    internal bool HasToldAll => _state.HasToldAll;

    /// <summary>What the player has got once more.</summary>
    internal IReadOnlyList<Grant> Doubled => _state.Doubled;

    private int GainedExperience => Summary.grants.Where(grant => grant.GrantSubjectId == KnownETs.Xp).Sum(grant => grant.GrantAmount);

    /// <summary>The match was played for something that waits where the player came from.</summary>
    private bool LeadsBack => !MatchKind.Of(Match).LeadsToLobby;

    public Match Match => ServiceLocator.Zomper.GetMatch(Summary.matchId)!;

    public override void Init() => GemsWidget.Init(KnownETs.Gems);

    public void Show(MatchEndSummary summary, Action finished)
    {
        base.Show(finished);
        Summary = summary;
        _state.Parts = MatchSteps.AtEnd(this);
        this.StartRoutine(Present());
    }

    public override void ResetUI()
    {
        PutPartsAway();
        Places.DestroyAllChildren();
        BringLevelBack();
        Container.SetActive(false);
        SetVisibility(RewardsContainer, false);
        SetVisibility(ButtonsContainer, false);
        _state = new();
    }

    /// <summary>The back key leads on once all has been told.</summary>
    public override bool OnEscapeClicked() => HasToldAll;

    /// <summary>What the player has not collected is counted all the same.</summary>
    protected override void OnDisable() => PutPartsAway();

    private void PutPartsAway()
    {
        _state.Flight?.End();
        Array.ForEach(_state.Prizes, static prizes => prizes.End());
        Array.ForEach(_state.Parts, static part => part.PutAway());
    }

    private void SetupOutcome()
    {
        OutcomeStateSwitch.SetState(Summary.outcome switch
        {
            MatchEndSummary.Outcome.Won => "win",
            MatchEndSummary.Outcome.Draw => "draw",
            _ => "lose",
        });
        LostHeaderLabel.Text = Loc.alize(Match.TimedOut ? "timedout_by_you_header" : Match.Conceded ? "concede_by_you_header" : MatchKind.Of(Match).LostKey);
        DrawHeaderLabel.Text = Loc.alize(MatchKind.Of(Match).DrawKey);
    }

    private void SetupPlayers()
    {
        var state = Match.DeserializedGameState!;
        PlayerProfile.SetupAsMe();
        OpponentProfile.SetupAsOpponent(Summary.matchId);
        CountUp(PlayerScoreLabel, state.MyPlayer!.Score);
        CountUp(OpponentScoreLabel, state.OpponentPlayer!.Score);
        ShowWins();
    }

    private static void CountUp(TextLabel label, int score)
    {
        label.KillTweens();
        label.Text = "0";
        label.CountTo(0, score, 0.8f, StringUtils.FormatNumber).Delay(0.5f).Ease(Ease.OutCubic);
    }

    /// <summary>Not all matches count: a winner would wonder about his 0.</summary>
    private void ShowWins()
    {
        var (player, opponent) = Match.Wins;
        PlayerWins.Text = StringUtils.FormatNumber(player);
        OpponentWins.Text = StringUtils.FormatNumber(opponent);
        bool hasWins = player + opponent > 0;
        PlayerWins.SceneObject.SetActive(hasWins);
        OpponentWins.SceneObject.SetActive(hasWins);

        // Without them the board is lower, and stays in the middle of its place.
        float spare = hasWins ? 0 : WinsHeight / 2;
        Board.OffsetMin = new(0, spare);
        Board.OffsetMax = new(0, -spare);
        Sides.AnchoredPosition = new(0, -spare);
    }

    /// <summary>What the coin counter is about to receive is not in it yet.</summary>
    private void SetupRewards()
    {
        _state.Flight = new RewardFlight(Summary.grants) { Layer = SceneObject, MostPieces = 5, Targets = { [KnownETs.Xp] = Level.Badge } };
        _state.Prizes = Array.ConvertAll(_state.Parts, static part => new RewardFlight(part.Prizes));
        RewardLineItem.RenderAll(RewardItems, Summary.grants);
        RewardItems.ForEach(item => item.SceneObject.GetOrAddComponent<CanvasGroup>().Alpha = 1);

        bool canDouble = GameState.Player.GetExperimentVariant(ExperimentNames.DoubleRewards, 0) > 0 && ServiceLocator.Ads.IsRewardedVideoAvailable();
        RewardButtonStateSwitch.SetState(canDouble ? "x2" : "default");
        Level.Setup(Summary.Brought.Level, GainedExperience);
        Notes.ShowEach(GameFeatures.EndNotes.Select(feature => feature.FindEndNote(Summary)).OfType<MatchEndNote>(), static (chip, note) =>
        {
            chip.Icon.SafeSetSprite(note.Icon);
            chip.Text = note.Text;
        });
    }

    private void SetupButtons()
    {
        bool isWaiting = ServiceLocator.Zomper.HasPlayerTurnMatch(out var matches);
        _state.LeadsHome = !LeadsBack && ServiceLocator.FtueUnlockingFeaturesManager.HasPassedHome && HomePrompts.HasNews;
        ButtonStateSwitch.SetState(LeadsBack || _state.LeadsHome ? "back" : isWaiting ? "next" : "new");
        NextGameBadgeLabel.Text = StringUtils.FormatNumber(matches.Count);
        OtherExits.SetActive(!LeadsBack);
        RematchButton.SetActive(Match.CanBePlayedAgain);
    }

    /// <summary>Shows one thing after the other.</summary>
    private IEnumerator Present()
    {
        yield return ShowResult();
        foreach (var (part, prizes) in _state.Parts.Zip(_state.Prizes))
        {
            if (part.IsDue)
            {
                if (!part.IsOnPanel)
                {
                    yield return ComeToRest();
                }

                // In a routine of its own: when one part fails, the player still gets the others, and the ways on.
                _state.Shown.Add(part.GetType());
                yield return this.StartRoutine(part.Show());
            }

            prizes.End();
        }

        _state.HasToldAll = true;
        Summary.MarkSeen().WrapErrors();
        yield return MatchKind.Of(Match).ShowWaysOn(this);
    }

    private IEnumerator ShowResult()
    {
        Container.FadeActive(true);
        SetupOutcome();
        SetupPlayers();
        SetupRewards();
        SetupButtons();
        Array.ForEach(_state.Parts, static part => part.Prepare());
        if (Summary.outcome != MatchEndSummary.Outcome.Won)
        {
            ServiceLocator.Sound.PlayClip(Summary.outcome == MatchEndSummary.Outcome.Draw ? "MatchOver" : "MatchOverLost");
        }

        Beside(ShowAnimation.Play("show").Ended);
        yield return App.Waits.Seconds(ResultSeconds);
    }

    /// <summary>This goes on while others have their turn; what covers the panel waits for it.</summary>
    internal void Beside(Task movement)
    {
        movement.WrapErrors();
        _state.Moving.Add(movement);
    }

    /// <inheritdoc cref="Beside(Task)"/>
    internal void Beside(IEnumerator movement) => Beside(Run(movement));

    /// <summary>Waits until nothing of what moves on the panel now moves any more.</summary>
    internal Task ComeToRest() => Task.WhenAll(_state.Moving);

    /// <summary>The task ends also when the movement fails.</summary>
    private Task Run(IEnumerator movement)
    {
        var end = new TaskCompletionSource();
        this.StartRoutine(Steps());
        return end.Task;

        IEnumerator Steps()
        {
            yield return this.StartRoutine(movement);
            end.SetResult();
        }
    }

    /// <summary>That part had something to show.</summary>
    internal bool HasShown<T>() where T : MatchEndPart => _state.Shown.Contains(typeof(T));

    /// <summary>Puts something on the panel that stays there until the player is gone. Its layout says where.</summary>
    internal T Place<T>(string layout) where T : Component => App.Layouts.Create<T>(layout, Places);

    /// <summary>The level counts all that flies to it, and then makes room for something that stands in its place.</summary>
    internal IEnumerator StandInForLevel(CanvasGroup standIn)
    {
        SetVisibility(standIn, false);
        yield return _state.LevelCounts;
        _state.LevelStandIn = standIn.SceneObject;
        Level.SceneObject.SetActive(false);
        yield return Appear(standIn);
    }

    /// <summary>The level is back when there is something for it.</summary>
    internal void BringLevelBack()
    {
        _state.LevelStandIn.Live()?.SetActive(false);
        Level.SceneObject.SetActive(true);
    }

    /// <summary>The rewards make room for what comes next.</summary>
    internal IEnumerator PutRewardsAway()
    {
        if (RewardsContainer.SceneObject.ActiveSelf)
        {
            yield return FadeAsync(RewardsContainer, fadeIn: false, 0.1f, setActive: true);
        }
    }

    internal IEnumerator ShowExits()
    {
        yield return PutRewardsAway();
        yield return Appear(ButtonsContainer);
    }

    /// <summary>Pops something up that answers to touches from its first moment on.</summary>
    internal static Tween Appear(CanvasGroup group)
    {
        SetVisibility(group, true);
        group.Alpha = 0;
        group.FadeTo(1, 0.2f);
        group.Transform.LocalScale = new Vector3(0.7f);
        return group.Transform.ScaleTo(1, 0.35f).Ease(Ease.OutBack);
    }

    /// <summary>The state of one end. <see cref="ResetUI"/> replaces it, because the panel shows the ends of many matches.</summary>
    private sealed class EndState
    {
        public HashSet<Type> Shown { get; } = [];

        public MatchEndPart[] Parts { get; set; } = [];

        /// <summary>Completed when the player takes the rewards.</summary>
        public TaskCompletionSource RewardsClaimed { get; } = new();

        public bool IsClaiming { get; set; }

        public RewardFlight? Flight { get; set; }

        /// <summary>Keeps the prizes of each part out of the purses until it has shown them.</summary>
        public RewardFlight[] Prizes { get; set; } = [];

        public IReadOnlyList<Grant> Doubled { get; set; } = [];

        /// <summary>Animations that run on the panel beside the parts.</summary>
        public List<Task> Moving { get; } = [];

        /// <summary>Completed when the level has counted the experience that the match brought.</summary>
        public Task LevelCounts { get; set; } = Task.CompletedTask;

        /// <summary>What is shown in place of the level.</summary>
        public SceneObject? LevelStandIn { get; set; }

        /// <summary>Something new waits at home, which players who always take the large button would never see.</summary>
        public bool LeadsHome { get; set; }

        public bool HasToldAll { get; set; }
    }
}
