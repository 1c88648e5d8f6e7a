namespace Studio.Game;

/// <summary>What follows a turn: the opponent's, then the next one or the end of the match.</summary>
internal sealed class RoundFlow(MatchVisit visit) : TablePart(visit)
{
    /// <summary>The player sees what follows a turn that was handed in. The turn's record doesn't tell: a match that was over before has not taken it.</summary>
    private bool _hasHandedIn;

    private bool IsOpponentsTurn => !Handler.IsMatchComplete && Visit.Match.ActivePlayer != GameState.Player.Id;

    /// <summary>The player has begun the round and reached the goal: the other may still win with the last turn.</summary>
    private bool HasOpponentLastTurn =>
        Handler.GameState.Turns.FirstOrDefault()?.PlayerId == GameState.Player.Id
        && Handler.GameState.MyPlayer!.Score >= Handler.MatchTuning.ScoreWinGoal
        && (IsOpponentsTurn || ZomperGameManager.HasTurnToShow(Visit.Match));

    /// <summary>The player has taken the match's last turn, so there is no answer to see.</summary>
    private bool DidPlayerEndTheMatch =>
        GameState.Player.GetExperimentVariant(ExperimentNames.TurnOrder, 0) != 0
        && Handler.GameState.Turns.LastOrDefault()?.PlayerId == GameState.Player.Id;

    private bool HasEndedWithinTurn => (Handler.IsMatchComplete || Handler.IsTurnTaken)
        && !_hasHandedIn
        && Turn.Status is PlayerTurnStatus.StartTurn or PlayerTurnStatus.TurnStarted
        && !Visit.Tutorial.IsActive
        && Table.CanSpeak;

    /// <summary>Waits for the opponent and shows his turn; then the next turn begins, or the match ends.</summary>
    public async Task BeginPlayerTurnEndSequence(bool fromSubmit)
    {
        _hasHandedIn = fromSubmit;
        Table.MatchScoreboard.UpdateScoreboards(ZomperGameManager.HasTurnToShow(Visit.Match));
        Table.ClearTrayDice();
        Table.ClearBoard();
        var match = Visit.Match;
        if (!match.IsSoloMatch)
        {
            if (Handler.IsMatchComplete && (match.Conceded || DidPlayerEndTheMatch))
            {
                await Visit.Recap.TellWhoLeft();
                await BeginMatchEndSequence();
                return;
            }

            if (fromSubmit && HasOpponentLastTurn)
            {
                await Visit.WhileHere(Table.PlayFeedbackOverlayText(Loc.alize("match_last_turn", "name", StringUtils.KeepTogether(match.OpponentDisplayName))));
            }

            // Bots of this device have answered, and pretend to think. People who have played are not waited for: who plays second sees at once
            // what the round has brought, and then waits for the next one.
            if (!match.IsLocalMatch)
            {
                await ShowOpponentsTurn();
            }

            if (IsOpponentsTurn || (fromSubmit && match.IsLocalMatch))
            {
                await Visit.WhileHere(Table.PlayerWaitingSequence.ShowAsync(Visit.MatchId));
            }

            await ShowOpponentsTurn();
            await Visit.Recap.TellWhoLeft();
        }

        if (Handler.IsMatchComplete)
        {
            await BeginMatchEndSequence();
            return;
        }

        if (fromSubmit)
        {
            foreach (var step in MatchSteps.BeforeNextTurn)
            {
                await Visit.WhileHere(step(Visit));
            }
        }

        _hasHandedIn = false;
        await Visit.Rolling.StartTurn();
    }

    /// <summary>
    /// Nobody plays on in a match that the other has given up or let run out: the end comes in the middle of the turn. Nor with dice that the
    /// match has taken before: without a connection the player has found them on the table again.
    /// </summary>
    public async Task WatchForEnd()
    {
        while (!HasEndedWithinTurn || Visit.IsBusy)
        {
            if (HasEndedWithinTurn)
            {
                Visit.ReRoll.GiveUp();
            }

            await Visit.Wait(0.5);
        }

        Visit.Banking.StopTurn();
        Table.CancelHighlightScoringDice();
        Table.CancelMessageAnimation();
        Table.HideOverlays();
        Table.ZomperPanel.Close();
        await Visit.WhileHere(Handler.BookTurnHandedIn());
        await BeginPlayerTurnEndSequence(fromSubmit: false);
        if (!Handler.IsMatchComplete)
        {
            await WatchForEnd();
        }
    }

    /// <summary>Books the match, and shows how it ended.</summary>
    public async Task BeginMatchEndSequence()
    {
        if (Visit.Match is { IsLocalMatch: false, WasCancelled: true })
        {
            // Nobody has won.
            Table.Back();
            return;
        }

        Table.SuppressBanner();
        Table.SetupForView();
        var summary = await Visit.WhileHere(Handler.ProcessMatchEnd(isSeen: false));
        if (summary.outcome == MatchEndSummary.Outcome.Won)
        {
            ServiceLocator.Sound.PlayClip("WinMatch");
        }

        if (Visit.Kind.HasEndPanel)
        {
            Table.MatchEndSequence.Show(summary, Table.Back);
            return;
        }

        using (Visit.Begin(TableWork.Ending))
        {
            await Visit.WhileHere(Visit.Kind.ShowEnd(Visit, summary));
        }

        if (Visit.NextMatchId is not { } next || !await ServiceLocator.Matches.OpenNoticed(next))
        {
            Table.Back();
        }
    }

    /// <summary>Shows it once, wherever the player has been meanwhile.</summary>
    private async Task ShowOpponentsTurn()
    {
        if (!ZomperGameManager.HasTurnToShow(Visit.Match))
        {
            return;
        }

        MainAdBanner.Instance?.Settle();
        Visit.Balloon.TrySend().WrapErrors();
        await Visit.Recap.RecapOpponentsTurn();
        if (!Handler.IsResolved)
        {
            await Visit.WhileHere(Handler.SetTurnStatus(PlayerTurnStatus.RoundOver));
        }

        Table.MatchScoreboard.UpdateScoreboards(recappingOpponentsTurn: false);
    }
}
