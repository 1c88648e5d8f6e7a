using System.Collections;
using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>The end panel: shows how the match ended and the rewards, and leads to the next match or the home screen.</summary>
public sealed partial class MatchEndSequence : SequenceBehaviour
{
    /// <summary>The height of the line with the players' wins.</summary>
    private const float WinsHeight = 72;

    public SceneObject Container = null!;
    public ClipPlayer ShowAnimation = null!;
    public StateSwitch OutcomeStateSwitch = null!;
    public TextLabel LostHeaderLabel = null!;
    public TextLabel DrawHeaderLabel = null!;
    public ResourceWidget GemsWidget = null!;

    /// <summary>Short notes by features about the match.</summary>
    public List<Chip> Notes = [];

    public PlayerProfileWidget PlayerProfile = null!;
    public TextLabel PlayerScoreLabel = null!;
    public Chip PlayerWins = null!;
    public PlayerProfileWidget OpponentProfile = null!;
    public TextLabel OpponentScoreLabel = null!;
    public Chip OpponentWins = null!;

    /// <summary>The background of the two players.</summary>
    public RectTransform Board = null!;

    /// <summary>The two players with their scores and wins.</summary>
    public RectTransform Sides = null!;

    public CanvasGroup RewardsContainer = null!;
    public List<RewardLineItem> RewardItems = [];

    /// <summary>"default", or "x2" for players who can double the rewards by watching a video.</summary>
    public StateSwitch RewardButtonStateSwitch = null!;

    public MatchEndLevel Level = null!;

    public CanvasGroup ButtonsContainer = null!;
    public StateSwitch ButtonStateSwitch = null!;
    public TextLabel NextGameBadgeLabel = null!;

    /// <summary>All buttons except the large one.</summary>
    public SceneObject OtherExits = null!;
    public SceneObject RematchButton = null!;

    /// <summary>The parent of everything that features add to the panel.</summary>
    public SceneObject Places = null!;

    /// <summary>Seconds for which only the result is shown. The rewards appear while the result is still moving to its place.</summary>
    private const double ResultSeconds = 0.3;

    private EndState _state = new();

    /// <summary>The types of the parts that were shown.</summary>
    public IReadOnlyCollection<Type> Shown => _state.Shown;

    public MatchEndSummary Summary { get; private set; } = null!;

    /// <summary>True when all parts have been shown and the player can continue.</summary>
    internal bool HasToldAll => _state.HasToldAll;

    /// <summary>The rewards that were granted a second time for a video.</summary>
    internal IReadOnlyList<Grant> Doubled => _state.Doubled;

    private int GainedExperience => Summary.grants.Where(grant => grant.GrantSubjectId == KnownETs.Xp).Sum(grant => grant.GrantAmount);

    /// <summary>True if the player returns to the screen from which the match was opened, for example to an event.</summary>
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

    /// <summary>The back key only works once everything has been shown.</summary>
    public override bool OnEscapeClicked() => HasToldAll;

    /// <summary>Adds rewards that the player hasn't collected to the purses.</summary>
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

    /// <summary>
    /// Shows how often each player has won against the other. Hidden if there are no wins, because some matches don't count, and a winner would
    /// wonder about the 0.
    /// </summary>
    private void ShowWins()
    {
        var (player, opponent) = Match.Wins;
        PlayerWins.Text = StringUtils.FormatNumber(player);
        OpponentWins.Text = StringUtils.FormatNumber(opponent);
        bool hasWins = player + opponent > 0;
        PlayerWins.SceneObject.SetActive(hasWins);
        OpponentWins.SceneObject.SetActive(hasWins);

        // Without wins, the background is lower and remains vertically centred.
        float spare = hasWins ? 0 : WinsHeight / 2;
        Board.OffsetMin = new(0, spare);
        Board.OffsetMax = new(0, -spare);
        Sides.AnchoredPosition = new(0, -spare);
    }

    /// <summary>Shows the rewards, and excludes them from the purses until they have flown there.</summary>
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

    /// <summary>Shows the result and then all parts, one after another.</summary>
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

                // Runs as a separate routine, so that if one part fails, the other parts and the buttons are still shown.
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

    /// <summary>Registers an animation that runs alongside the next parts. Parts that cover the panel wait until it has finished.</summary>
    internal void Beside(Task movement)
    {
        movement.WrapErrors();
        _state.Moving.Add(movement);
    }

    /// <inheritdoc cref="Beside(Task)"/>
    internal void Beside(IEnumerator movement) => Beside(Run(movement));

    /// <summary>Completes when all current animations on the panel have finished.</summary>
    internal Task ComeToRest() => Task.WhenAll(_state.Moving);

    /// <summary>Runs an animation. The task completes even if the animation fails.</summary>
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

    /// <summary>Returns true if a part of this type was shown.</summary>
    internal bool HasShown<T>() where T : MatchEndPart => _state.Shown.Contains(typeof(T));

    /// <summary>Adds a layout to the panel, where it stays until the panel is closed. The layout defines its position.</summary>
    internal T Place<T>(string layout) where T : Component => App.Layouts.Create<T>(layout, Places);

    /// <summary>Waits until the level has counted all experience, then replaces it with something else.</summary>
    internal IEnumerator StandInForLevel(CanvasGroup standIn)
    {
        SetVisibility(standIn, false);
        yield return _state.LevelCounts;
        _state.LevelStandIn = standIn.SceneObject;
        Level.SceneObject.SetActive(false);
        yield return Appear(standIn);
    }

    /// <summary>Shows the level again, because more experience is about to be added.</summary>
    internal void BringLevelBack()
    {
        _state.LevelStandIn.Live()?.SetActive(false);
        Level.SceneObject.SetActive(true);
    }

    /// <summary>Hides the rewards to make space for the next part.</summary>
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

    /// <summary>Animates the appearance of a group, which can be touched from the beginning.</summary>
    internal static Tween Appear(CanvasGroup group)
    {
        SetVisibility(group, true);
        group.Alpha = 0;
        group.FadeTo(1, 0.2f);
        group.Transform.LocalScale = new Vector3(0.7f);
        return group.Transform.ScaleTo(1, 0.35f).Ease(Ease.OutBack);
    }

    /// <summary>The state for one match. Replaced by <see cref="ResetUI"/>, because the same panel is used for all matches.</summary>
    private sealed class EndState
    {
        public HashSet<Type> Shown { get; } = [];

        public MatchEndPart[] Parts { get; set; } = [];

        /// <summary>Completes when the player collects the rewards.</summary>
        public TaskCompletionSource RewardsClaimed { get; } = new();

        public bool IsClaiming { get; set; }

        public RewardFlight? Flight { get; set; }

        /// <summary>The rewards of each part. The purses don't include them until the part has shown them.</summary>
        public RewardFlight[] Prizes { get; set; } = [];

        public IReadOnlyList<Grant> Doubled { get; set; } = [];

        /// <summary>The animations that run on the panel alongside the parts.</summary>
        public List<Task> Moving { get; } = [];

        /// <summary>Completes when the level has counted the experience gained in the match.</summary>
        public Task LevelCounts { get; set; } = Task.CompletedTask;

        /// <summary>The object that is shown instead of the level.</summary>
        public SceneObject? LevelStandIn { get; set; }

        /// <summary>True if the large button should lead to the home screen, because there is news that the player would otherwise miss.</summary>
        public bool LeadsHome { get; set; }

        public bool HasToldAll { get; set; }
    }
}
