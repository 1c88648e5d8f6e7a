namespace Studio.Game;

/// <summary>Controls what happens after a turn: the opponent's turn, then the player's next one or the end of the match.</summary>
internal sealed class RoundFlow(MatchVisit visit) : TablePart(visit)
{
    /// <summary>
    /// True while the game shows what follows a submitted turn. The turn's state isn't sufficient: a match that was already over hasn't accepted the
    /// turn.
    /// </summary>
    private bool _hasHandedIn;

    private bool IsOpponentsTurn => !Handler.IsMatchComplete && Visit.Match.ActivePlayer != GameState.Player.Id;

    /// <summary>True if the player began the round and reached the goal, so the opponent can still win with the last turn.</summary>
    private bool HasOpponentLastTurn =>
        Handler.GameState.Turns.FirstOrDefault()?.PlayerId == GameState.Player.Id
        && Handler.GameState.MyPlayer!.Score >= Handler.MatchTuning.ScoreWinGoal
        && (IsOpponentsTurn || ZomperGameManager.HasTurnToShow(Visit.Match));

    /// <summary>True if the player played the last turn of the match, so there is no answer to show.</summary>
    private bool DidPlayerEndTheMatch =>
        GameState.Player.GetExperimentVariant(ExperimentNames.TurnOrder, 0) != 0
        && Handler.GameState.Turns.LastOrDefault()?.PlayerId == GameState.Player.Id;

    private bool HasEndedWithinTurn => (Handler.IsMatchComplete || Handler.IsTurnTaken)
        && !_hasHandedIn
        && Turn.Status is PlayerTurnStatus.StartTurn or PlayerTurnStatus.TurnStarted
        && !Visit.Tutorial.IsActive
        && Table.CanSpeak;

    /// <summary>Waits for the opponent and shows their turn, then starts the next turn or shows the end of the match.</summary>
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

            // Local bots have already answered, and only pretend to think. If a person has already played, their turn is shown at once, so the second
            // player immediately sees the round's result and then waits for the next round.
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
    /// Watches for changes during the player's turn, and stops the turn if the opponent has given up or the match has expired. Also stops it if the
    /// service has already received the turn: after a lost connection, its dice may be on the table again.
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

    /// <summary>Counts the match and shows how it ended.</summary>
    public async Task BeginMatchEndSequence()
    {
        if (Visit.Match is { IsLocalMatch: false, WasCancelled: true })
        {
            // The match was cancelled, so there is no winner.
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

    /// <summary>Shows the opponent's last turn, unless the player has already seen it.</summary>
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
