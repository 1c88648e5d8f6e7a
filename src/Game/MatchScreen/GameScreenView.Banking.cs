/*
 * Takes a turn from the tap on submit to the next turn or the end of the match. OnSubmitClicked
 * starts Bank, which plays the score and ends in SubmitTurn; that stops the turn and lets
 * BeginSubmitTurn send score and boards. A result of 0 leads on to BeginPlayerTurnEndSequence,
 * another one to OfferToSubmitAgain. WatchForEnd enters the same end sequence without a submit.
 * The player can leave during an await, so _matchHandler has to be checked again before the code
 * goes on.
 */
using System.Collections;
using Studio.Engine;

namespace Studio.Game;

// Banking, handing the turn in, and what follows it.
public sealed partial class GameScreenView
{
    private const int WinningScore = 9999;

    /// <summary>Ends the match as a developer likes; not in released builds.</summary>
    public SceneObject DebugContainer = null!;

    public TextLabel DebugBotMatchOutcomeLabel = null!;

    /// <summary>
    /// A tap clears the current message even when it is then ignored. The turn is banked only if no
    /// scoring die was left unselected; otherwise the player is asked to pick the rest.
    /// </summary>
    private void OnSubmitClicked()
    {
        CancelMessageAnimation();
        if (IsBusy || _matchHandler is null || !IsTutorialWaitingFor("submit"))
        {
            return;
        }

        if (CheckAllScoringDiceSelected())
        {
            Bank().WrapErrors();
            return;
        }

        AskForScoringDice();
    }

    private async Task Bank()
    {
        // Kept to notice after each wait whether the screen still shows the same match; a null
        // check alone would miss a switch to another one.
        var handler = _matchHandler;
        _isSubmitting = true;
        TryProgressTutorial("submit");
        HideSuperScore();
        CancelHighlightScoringDice();
        ClearBoardScoreIndicators();
        // Worked out before the animation and the reset of the turn score. With 9500 points, a
        // turn of 600 and a goal of 10000, the total of 10100 selects the goal text; below the
        // goal, the empty text makes PlayFeedbackOverlayText pick a random one.
        int total = handler!.GameState.MyPlayer!.Score + Turn.GetActiveTurnScore(GetSelectedDiceValues());
        await AnimatePlayerCollectScore();
        MatchScoreboard.UpdateTurnScore(0);
        await PlayFeedbackOverlayText(total >= handler.MatchTuning.ScoreWinGoal ? Loc.alize("match_feedback_goal") : "");
        if (_matchHandler != handler)
        {
            return;
        }

        // Lowered while the tutorial may still have something to show; BeginSubmitTurn raises it
        // again.
        _isSubmitting = false;
        await WaitForTutorialBeforeSubmit();
        if (_matchHandler == handler)
        {
            SubmitTurn();
        }
    }

    private void ShowDebugInfo()
    {
        DebugContainer.SetActive(!GameConstants.IsReleaseBuild);
        // Needs a value here because GetBotShouldWin is skipped when the match is no bot match or
        // is a solo challenge. The label then reads "Lose" without "[Forced]".
        bool isForced = false;
        bool botWins = _matchHandler!.GameMatch is { IsBotMatch: true, IsSoloChallengeMatch: false } && _matchHandler.GameState.GetBotShouldWin(out isForced);
        DebugBotMatchOutcomeLabel.Text = $"Bot should {(botWins ? "Win" : "Lose")}{(isForced ? " [Forced]" : "")}";
    }

    private void DEBUG_WinMatch() => DebugSubmitTurn(WinningScore, -1);

    /// <summary>
    /// The 0 is a real score for the player, unlike -1, which would keep the computed one.
    /// </summary>
    private void DEBUG_LoseMatch() => DebugSubmitTurn(0, WinningScore);

    private void DebugSubmitTurn(int turnScore, int opponentScore)
    {
        if (!IsBusy && !_isTutorialActive && !ZomperPanel.SceneObject.ActiveSelf && _matchHandler is not null && Turn.Status == PlayerTurnStatus.TurnStarted)
        {
            CancelMessageAnimation();
            SubmitTurn(turnScore, opponentScore);
        }
    }

    /// <param name="debugTurnScore">Replaces the turn's score, unless it is -1.</param>
    /// <param name="debugOpponentScore">Replaces the bot's score, unless it is -1.</param>
    private void SubmitTurn(int debugTurnScore = -1, int debugOpponentScore = -1)
    {
        // Runs before the first wait, so the buttons are gone and the turn has ended while the
        // result is being sent.
        StopTurn();
        BeginSubmitTurn(debugTurnScore, debugOpponentScore).WrapErrors();
    }

    private void StopTurn()
    {
        ButtonContainer.SetActive(false);
        SetPowerUpButtonsVisibility(false);
        _matchHandler!.EndTurn();
    }

    /// <summary>
    /// Builds what is sent from the current dice, so it can run again after a failure without any
    /// preparation. The debug scores replace the computed ones unless they are -1.
    /// </summary>
    private async Task BeginSubmitTurn(int debugTurnScore, int debugOpponentScore)
    {
        _isSubmitting = true;
        var selected = GetSelectedDiceValues();
        // Looks at all the dice of the roll, not just the selected ones: a roll without a scoring
        // die makes the turn worth 0, even if earlier rows had brought 400 points.
        int score = Zomper.GetScoresForDice(Turn.Dice, out _).Count > 0 ? Turn.GetActiveTurnScore(selected) : 0;
        // The last row is added to copies. A second attempt starts from the turn's own boards
        // again and so doesn't add the row twice.
        var boards = Turn.Boards.Select(board => board.Clone()).ToList();
        // Only dice that belong to a scoring combination are kept, in ascending order. After a
        // bust the list is empty and no row is added.
        var banked = Zomper.GetScoresForDice(selected, out _).SelectMany(s => s.Dice).Order().ToList();
        if (banked.Count > 0)
        {
            boards[^1].Rows.Add(new RoundBoardRowState { Dice = { banked } });
        }

        // A match of this device answers at once: there is nothing to wait for.
        bool isWaiting = !_matchHandler!.IsLocalMatch;
        if (isWaiting)
        {
            await LoadingScreen.Display();
        }

        int result = await _matchHandler.SubmitPlayerTurn(debugTurnScore != -1 ? debugTurnScore : score, boards, debugOpponentScore);
        if (isWaiting)
        {
            await LoadingScreen.Hide();
        }

        // Anything but 0 is a failure, and the number is shown to the player in the dialog.
        if (result != 0)
        {
            await OfferToSubmitAgain(result);
            return;
        }

        _isSubmitting = false;
        if (_matchHandler is not null)
        {
            await BeginPlayerTurnEndSequence(fromSubmit: true);
        }
    }

    /// <summary>
    /// Trying again goes straight to BeginSubmitTurn, as the turn is already stopped, and drops any
    /// debug scores. Refusing leads to leaving the match.
    /// </summary>
    private async Task OfferToSubmitAgain(int result)
    {
        Stats.Count(StatsAction.match_submit_failed, (StatsProp.result, result));
        bool retry = await ConfirmDialog.DisplayAsync(
            ConfirmDisposition.Neutral,
            Loc.alize("match_submit_failed_title"),
            $"{Loc.alize("match_submit_failed_body")}\n\n{result}",
            Loc.alize("match_submit_failed_confirm"),
            Loc.alize("match_submit_failed_cancel"));
        // Stays raised for another attempt, and is lowered before the player is led out of the
        // match.
        _isSubmitting = retry;
        await (retry ? BeginSubmitTurn(-1, -1) : HandleBackInMatch());
    }

    /// <summary>Both have played the last round that anybody has begun.</summary>
    private bool IsRoundOver => _matchHandler!.GameState.GetTurnsByRound().LastOrDefault() is { playerTurn: not null, opponentTurn: not null };

    /// <summary>False when the player has left meanwhile.</summary>
    private async Task<bool> ShowOpponentsTurn()
    {
        await RecapOpponentsTurn();
        if (_matchHandler is not null)
        {
            MatchScoreboard.UpdateScoreboards(recappingOpponentsTurn: false);
        }

        // Checked anew because leaving during the recap clears the handler; callers must stop on
        // false.
        return _matchHandler is not null;
    }

    /// <summary>Waits for the opponent and shows his turn; then the next turn begins, or the match ends.</summary>
    private async Task BeginPlayerTurnEndSequence(bool fromSubmit)
    {
        MatchScoreboard.UpdateScoreboards(recappingOpponentsTurn: true);
        ClearTrayDice();
        ClearBoard();
        var match = _matchHandler!.GameMatch;
        // Solo matches skip the waiting and the recap, and go straight to the next turn or the
        // end.
        if (!match.IsSoloMatch)
        {
            // When someone conceded, or the player's own turn was the last, there is no opponent's
            // turn to recap.
            if (_matchHandler.IsMatchComplete && (match.Conceded || DidPlayerEndTheMatch()))
            {
                await TellWhoLeft();
                await (_matchHandler is null ? Task.CompletedTask : BeginMatchEndSequence());
                return;
            }

            // Who plays second sees at once what the round has brought, and then waits for the next one.
            bool hasSeenRound = fromSubmit && IsRoundOver && !_matchHandler.IsMatchComplete && match.ActivePlayer != GameState.Player.Id;
            // Example: the player is second and submits, which completes the round. The recap runs
            // here, before the wait, and the call further down is skipped. If the player is first,
            // the round is still open and only the later call runs.
            if (hasSeenRound && !await ShowOpponentsTurn())
            {
                return;
            }

            // Coming from a submit, or while the other side is active, there is a turn to wait
            // for. A true result from RunTask ends the sequence here.
            if ((fromSubmit || match.ActivePlayer != GameState.Player.Id) && await RunTask(WaitForOpponent()))
            {
                return;
            }

            if (!hasSeenRound && !await ShowOpponentsTurn())
            {
                return;
            }
        }

        await (_matchHandler.IsMatchComplete ? BeginMatchEndSequence() : StartTurn());
    }

    /// <summary>Where either side may begin, nothing is left to see after the player's own last turn.</summary>
    private bool DidPlayerEndTheMatch() =>
        GameState.Player.GetExperimentVariant(ExperimentNames.TurnOrder, 0) != 0
        && _matchHandler!.GameState.Turns.LastOrDefault()?.PlayerId == GameState.Player.Id;

    /// <summary>Nobody plays on in a match that the other has given up or let run out: the end comes in the middle of the turn.</summary>
    private IEnumerator WatchForEnd()
    {
        // Looks twice a second and goes on only when the match has ended and nothing else is
        // running, so the cleanup below doesn't cut into an animation or a submit.
        while (!HasEndedWithinTurn || IsBusy)
        {
            if (HasEndedWithinTurn)
            {
                // An open choice of dice would wait for a tap without end. Answering it with no
                // lets HandleReRollPowerUp restore the dice and lower its flags.
                _reRollPromise?.TrySetResult(false);
            }

            yield return Studio.Engine.Wait.Seconds(0.5);
        }

        // The turn's buttons, highlights, texts and panel are cleared first, since the end
        // sequence draws on the same screen.
        StopTurn();
        CancelHighlightScoringDice();
        CancelMessageAnimation();
        HideOverlays();
        ZomperPanel.Close();
        BeginPlayerTurnEndSequence(fromSubmit: false).WrapErrors();
    }

    /// <summary>
    /// A tutorial or an open dialog only delays the end: WatchForEnd asks again until they are
    /// gone.
    /// </summary>
    private bool HasEndedWithinTurn => _matchHandler is { IsMatchComplete: true }
        && Turn.Status is PlayerTurnStatus.StartTurn or PlayerTurnStatus.TurnStarted
        && !_isTutorialActive
        && !ServiceLocator.UI.IsDialogOpen;

    private async Task BeginMatchEndSequence()
    {
        SetupForView();
        // The summary decides both the sound, which is for a win only, and what the end screen
        // shows.
        var summary = await _matchHandler!.ProcessMatchEnd();
        if (summary.outcome == MatchEndSummary.Outcome.Won)
        {
            ServiceLocator.Sound.PlayClip("WinMatch");
        }

        ShowMatchEnd(summary);
    }
}
