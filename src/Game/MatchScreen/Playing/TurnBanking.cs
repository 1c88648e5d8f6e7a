/*
 * Takes a turn from the tap on the submit button to its handed-in result. A tap goes through Bank,
 * which animates the points of the selected dice, and on to SubmitTurn, which clears the turn's
 * controls and starts BeginSubmitTurn. That hands in the score and boards, offers a retry after
 * each nonzero result, and on 0 runs the after-turn steps and the end sequence. Calling SubmitTurn
 * directly skips the animation.
 */
namespace Studio.Game;

/// <summary>Banks the points of a turn and submits it.</summary>
internal sealed class TurnBanking(MatchVisit visit) : TablePart(visit)
{
    private static readonly Logger _log = Logger.For<TurnBanking>();

    public void OnSubmitClicked()
    {
        if (Visit.IsBusy || !Visit.Tutorial.IsWaitingFor("submit"))
        {
            return;
        }

        if (Table.CheckAllScoringDiceSelected())
        {
            Bank().WrapErrors();
            return;
        }

        Table.AskForScoringDice();
    }

    /// <param name="debugTurnScore">Overrides the turn's score, unless it is -1.</param>
    /// <param name="debugOpponentScore">Overrides the bot's score, unless it is -1.</param>
    public void SubmitTurn(int debugTurnScore = -1, int debugOpponentScore = -1)
    {
        StopTurn();
        BeginSubmitTurn(debugTurnScore, debugOpponentScore).WrapErrors();
    }

    public void StopTurn()
    {
        Table.ButtonContainer.SetActive(false);
        Table.SetPowerUpButtonsVisibility(false);
        Visit.Videos.Hide();
        Table.MatchScoreboard.UpdateTurnScore(0);
        Handler.EndTurn();
    }

    private async Task Bank()
    {
        using (Visit.Begin(TableWork.Banking))
        {
            Visit.Tutorial.TryProgress("submit");
            Table.HideSuperScore();
            Table.CancelHighlightScoringDice();
            Table.ClearBoardScoreIndicators();
            // Only feeds the animation and the goal check. BeginSubmitTurn works out the score
            // again from the selected dice, so the selection must survive until then.
            int turnScore = Turn.GetActiveTurnScore(Table.GetSelectedDiceValues());
            await Visit.WhileHere(Table.AnimateCollectScore(Table.MatchScoreboard.GetCurrentRoundScoreItem().PlayerInfo, turnScore));
            Table.MatchScoreboard.UpdateTurnScore(0);
            await Visit.WhileHere(Table.PlayFeedbackOverlayText(Visit.Kind.IsGoalReached(Visit.Match, turnScore) ? Loc.alize("match_feedback_goal") : ""));
        }

        // Runs after the banking scope has been disposed, because BeginSubmitTurn opens its own.
        await Visit.Tutorial.WaitBeforeSubmit();
        SubmitTurn();
    }

    private async Task BeginSubmitTurn(int debugTurnScore, int debugOpponentScore)
    {
        int result;
        using (Visit.Begin(TableWork.Banking))
        {
            var selected = Table.GetSelectedDiceValues();
            var (score, boards) = Turn.GetOutcome(selected);
            // An override of 0 counts as a score; only -1 keeps the computed one. The boards still
            // come from the dice.
            score = debugTurnScore != -1 ? debugTurnScore : score;
            if (!Handler.IsLocalMatch)
            {
                // Stands before the retry loop, so the dice are recorded once however often the
                // turn is handed in.
                await Visit.WhileHere(KeepBankedDiceCommand.Create(Visit.MatchId, selected).Enqueue());
            }

            // Each retry sends the same score and boards. With the results 3 and then 0, and a yes
            // in between, HandIn runs twice and the dialog appears once.
            while ((result = await Visit.WhileHere(HandIn(score, boards, debugOpponentScore))) != 0)
            {
                if (!await Visit.WhileHere(AskToSubmitAgain(result)))
                {
                    break;
                }
            }

            if (result == 0)
            {
                foreach (var step in MatchSteps.AfterTurn)
                {
                    // The steps run one after another, still inside the banking scope, and receive
                    // the score with any debug override applied.
                    await Visit.WhileHere(step(Visit, score));
                }
            }
        }

        if (result == 0)
        {
            await Visit.Rounds.BeginPlayerTurnEndSequence(fromSubmit: true);
        }
        else if (!await Table.HandleBackInMatch())
        {
            // If the player neither retries nor leaves, the turn continues with the same dice.
            Table.UpdateButtons();
            // StopTurn has set the shown score to 0, so it is restored from the dice that are
            // still selected.
            Table.MatchScoreboard.UpdateTurnScore(Turn.GetActiveTurnScore(Table.GetSelectedDiceValues()));
            Table.ResumeTurn();
        }
    }

    /// <summary>Submits the turn. Local matches don't need a loading screen, because they answer immediately.</summary>
    private async Task<int> HandIn(int score, List<RoundBoardState> boards, int debugOpponentScore)
    {
        if (Handler.IsLocalMatch)
        {
            return await Handler.SubmitPlayerTurn(score, boards, debugOpponentScore);
        }

        await LoadingScreen.Display();
        try
        {
            return await Handler.SubmitPlayerTurn(score, boards, debugOpponentScore);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            // Turns a failure into a result code, so that the caller's loop can offer a retry.
            // Cancellation isn't caught and ends the whole submission.
            _log.Error($"Failed to submit the turn: {e}");
            return GameMatchManager.RequestFailed;
        }
        finally
        {
            // Also runs after failures and cancellation, so the loading screen is hidden before
            // the retry dialog opens.
            await LoadingScreen.Hide();
        }
    }

    private static Task<bool> AskToSubmitAgain(int result)
    {
        // Counts every failed attempt, including failed retries.
        Stats.Count(StatsAction.match_submit_failed, (StatsProp.result, result));
        return ConfirmDialog.DisplayAsync(
            ConfirmDisposition.Neutral,
            Loc.alize("match_submit_failed_title"),
            $"{Loc.alize("match_submit_failed_body")}\n\n{result}",
            Loc.alize("match_submit_failed_confirm"),
            Loc.alize("match_submit_failed_cancel"));
    }
}
