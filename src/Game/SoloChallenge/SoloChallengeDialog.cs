using Studio.Engine;

namespace Studio.Game;

/// <summary>The goal of the day and its prize. After a match it tells how that has ended: a won prize is taken here, and who has lost may try again.</summary>
public sealed class SoloChallengeDialog : BaseDialog<SoloChallengeDialogParams>
{
    /// <summary>"available", "running", "claimed", "won" or "lost".</summary>
    public StateSwitch MainState = null!;

    /// <summary>What kind of goal it is.</summary>
    public StateSwitch Kind = null!;
    public TextLabel ObjectiveLabel = null!;
    public Chip Turns = null!;
    public Chip Timer = null!;

    /// <summary>When the next goal comes, for who has met this one.</summary>
    public Chip NextTimer = null!;
    public ProgressBar Result = null!;
    public List<RewardLineItem> RewardItems = [];

    private readonly Pulse _looks = new(1);

    private static int TurnsPlayed => GameState.Player.LocalMatches[SoloChallengeManager.MatchId].GameState.Turns.Count;

    /// <summary>Shows the goal before a match, and leads to the table.</summary>
    public static async Task Display()
    {
        await Look();
        // Card and row can be tapped at once: the first one counts.
        if (ServiceLocator.UI.CanSpeak && await new SoloChallengeDialogParams().Open())
        {
            await SoloChallengeManager.BeginMatch();
        }
    }

    /// <summary>Shows how a match has ended.</summary>
    /// <returns>Whether the player wants to try again.</returns>
    public static Task<bool> DisplayPostMatch(MatchEndSummary summary) => new SoloChallengeDialogParams { Summary = summary }.Open();

    /// <summary>The back key does nothing: only the buttons lead on.</summary>
    public override void OnEscapePressed() { }

    protected override void Show() => Render();

    /// <summary>A new day brings a new goal, also while the player looks on.</summary>
    protected override void Update()
    {
        if (BaseParameters is SoloChallengeDialogParams { Summary: null } && !IsClosed && _looks.Beats() && SoloChallengeManager.IsDayResetNeeded)
        {
            Look().WrapErrors();
            Render();
        }
    }

    /// <summary>Makes sure of the day's goal.</summary>
    private static Task Look() => SoloChallengeManager.IsDayResetNeeded ? InitSoloChallengeCommand.Create().Enqueue() : Task.CompletedTask;

    private void Render()
    {
        if ((Parameters.Summary is null ? SoloChallengeManager.Objective : SoloChallengeManager.MatchObjective) is { } objective)
        {
            Kind.State = objective.Type.ToString();
            ObjectiveLabel.Text = SoloChallengeManager.Describe(objective);
            string turns = StringUtils.FormatNumber(objective.TurnLimit);
            Turns.Text = SoloChallengeManager.HasMatch
                ? Loc.alize("turn_num", "num", StringUtils.FormatNumber(Math.Min(TurnsPlayed + 1, objective.TurnLimit)), "all", turns)
                : Loc.alize("solo_challenge_turns", "turns", turns);
            if (Parameters.Summary is { } summary)
            {
                ShowResult(summary, objective);
            }
        }

        if (Parameters.Summary is null)
        {
            MainState.State = SoloChallengeManager.HasMatch ? "running" : SoloChallengeManager.IsCompletedToday ? "claimed" : "available";
            Countdown.Begin(Timer.Label, SoloChallengeManager.NextGoalAt);
            Countdown.Begin(NextTimer.Label, SoloChallengeManager.NextGoalAt, key: "solo_challenge_next");
        }

        RewardLineItem.RenderAll(RewardItems, SoloChallengeManager.GetRewardGrants());
    }

    private void ShowResult(MatchEndSummary summary, SoloChallengeObjective objective)
    {
        bool isWon = summary.outcome == MatchEndSummary.Outcome.Won;
        MainState.State = isWon ? "won" : "lost";
        SceneObject.Find("CloseButton")!.SetActive(!isWon);
        var turns = ServiceLocator.Zomper.GetMatch(summary.matchId)!.DeserializedGameState!.Turns;
        int reached = objective.Type == SoloChallengeObjectiveType.ScoreSingleTurn ? turns.Max(turn => turn.Score) : summary.playerPerformance.TotalPointsWon;
        HeaderText.Text = Loc.alize(
            isWon ? "solo_challenge_won"
            : reached > objective.TargetScore ? "solo_challenge_lost_exact"
            : objective.Type == SoloChallengeObjectiveType.ScoreNoZomper && turns[^1].Score == 0 ? "solo_challenge_lost_bust"
            : "solo_challenge_lost");
        Result.SetProgressBarFill(0);
        Result.GlideTo(reached, objective.TargetScore);
    }

    /// <summary>A restart tells the end again.</summary>
    protected override void BeforeClose() => Parameters.Summary?.MarkSeen().WrapErrors();

    private void OnPlayClicked()
    {
        Parameters.Result = true;
        Close();
    }

    private void OnClaimClicked()
    {
        Stats.Count(StatsAction.solo_challenge_claimed);
        Close();
    }
}
