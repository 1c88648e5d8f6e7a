using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows the goal of the day and its prize. After a match, it shows the result: the player can claim the prize, or try again.</summary>
public sealed class SoloChallengeDialog : BaseDialog<SoloChallengeDialogParams>
{
    /// <summary>"available", "running", "claimed", "won" or "lost".</summary>
    public StateSwitch MainState = null!;

    /// <summary>The kind of goal.</summary>
    public StateSwitch Kind = null!;
    public TextLabel ObjectiveLabel = null!;
    public Chip Turns = null!;
    public Chip Timer = null!;

    /// <summary>The time until the next goal, for players who have reached this one.</summary>
    public Chip NextTimer = null!;
    public ProgressBar Result = null!;
    public List<RewardLineItem> RewardItems = [];

    private readonly Pulse _looks = new(1);

    private static int TurnsPlayed => GameState.Player.LocalMatches[SoloChallengeManager.MatchId].GameState.Turns.Count;

    /// <summary>Shows the goal, and opens the match if the player accepts.</summary>
    public static async Task Display()
    {
        await Look();
        // The player can tap the card and the row at the same time. Only the first tap counts.
        if (ServiceLocator.UI.CanSpeak && await new SoloChallengeDialogParams().Open())
        {
            await SoloChallengeManager.BeginMatch();
        }
    }

    /// <summary>Shows the result of a match.</summary>
    /// <returns>True if the player wants to try again.</returns>
    public static Task<bool> DisplayPostMatch(MatchEndSummary summary) => new SoloChallengeDialogParams { Summary = summary }.Open();

    /// <summary>Ignores the back key. The player must press a button.</summary>
    public override void OnEscapePressed() { }

    protected override void Show() => Render();

    /// <summary>If a new day starts while the dialog is open, shows the new goal.</summary>
    protected override void Update()
    {
        if (BaseParameters is SoloChallengeDialogParams { Summary: null } && !IsClosed && _looks.Beats() && SoloChallengeManager.IsDayResetNeeded)
        {
            Look().WrapErrors();
            Render();
        }
    }

    /// <summary>Selects the goal of the day if necessary.</summary>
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

    /// <summary>Until then, the result would be shown again after a restart.</summary>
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
