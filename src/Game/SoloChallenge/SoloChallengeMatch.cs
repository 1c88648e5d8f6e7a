namespace Studio.Game;

/// <summary>A match without an opponent, in which the player must reach the goal of the day within a number of turns.</summary>
public sealed class SoloChallengeMatch : SoloMatch
{
    public override string Mode => SoloChallengeManager.MatchId;

    public override bool HasBotDifficulty => false;

    public override bool BringsCups => false;

    public override string GetTitle(Match match) => SoloChallengeManager.DescribeShortly(SoloChallengeManager.MatchObjective);

    public override string GetHelp(Match match) => SoloChallengeManager.Explain(SoloChallengeManager.MatchObjective);

    public override string GetTask(Match match) => SoloChallengeManager.DescribeTask(SoloChallengeManager.MatchObjective, match.DeserializedGameState!);

    public override string GetTaskKind(Match match) => (SoloChallengeManager.MatchObjective?.Type ?? SoloChallengeObjectiveType.ScoreTotal).ToString();

    public override int GetTurnLimit(Match match) => SoloChallengeManager.MatchObjective?.TurnLimit ?? base.GetTurnLimit(match);

    public override bool IsGoalReached(Match match, int turnScore)
    {
        var next = match.DeserializedGameState!.Clone();
        next.SubmitTurn(turnScore, botSubmit: false, []);
        return SoloChallengeRules.DidWin(next, GameState.Player.SoloChallengeState);
    }

    /// <summary>Describes what a bust costs. If the goal allows no busts, it ends the attempt.</summary>
    public override string DescribeBust(Match match, int points) =>
        SoloChallengeManager.MatchObjective?.Type == SoloChallengeObjectiveType.ScoreNoZomper ? Loc.alize("solo_challenge_bust") : base.DescribeBust(match, points);

    /// <summary>The player wins by reaching the goal in time. Otherwise the match counts as lost, although there is no opponent.</summary>
    internal override long GetWinner(Match match) =>
        SoloChallengeRules.DidWin(match.DeserializedGameState!, GameState.Player.SoloChallengeState) ? GameState.Player.Id : match.OpponentId;

    internal override bool CountTurn(Player player, Match match, int score)
    {
        player.SoloChallengeState?.NoteTurn(score);
        return SoloChallengeRules.IsMatchComplete(match.DeserializedGameState!, player.SoloChallengeState);
    }

    internal override async Task Begin(MatchVisit visit)
    {
        await visit.WhileHere(visit.Table.SoloSequence.ShowStart());
        await base.Begin(visit);
    }

    internal override async Task<bool> ConfirmLeaving(Match match)
    {
        if (!await AskToLeave("solo_challenge_exit"))
        {
            return false;
        }

        await SoloChallengeMatchFinishedCommand.Create(playerWon: false).Enqueue();
        return true;
    }

    internal override async Task HandleMatchEnd(Match match, MatchEndSummary summary)
    {
        var result = await SoloChallengeMatchFinishedCommand.Create(summary.outcome == MatchEndSummary.Outcome.Won).Enqueue();
        summary.grants = [.. result.Given, .. summary.grants];
    }

    /// <summary>
    /// False, because <see cref="SoloChallengeDialog"/> shows the result. If the player tries again, the next match opens immediately.
    /// </summary>
    internal override bool HasEndPanel => false;

    internal override async Task ShowEnd(MatchVisit visit, MatchEndSummary summary)
    {
        // Keeps the rewards out of the purses until the player has claimed them in the last dialog.
        var prize = new RewardFlight(summary.grants);
        if (await SoloChallengeDialog.DisplayPostMatch(summary))
        {
            await summary.MarkSeen();
            await SoloChallengeManager.BeginMatch();
            return;
        }

        if (summary.HasGrants)
        {
            await IAPCelebrationDialog.Display(summary.grants, isSystemDialog: false);
        }

        prize.End();
        await LevelUpDialog.DisplayIfDue();
        await InterstitialPlanner.TryDisplay(InterstitialPlanner.GetSoloChallengeMatchPrompt());
    }
}
