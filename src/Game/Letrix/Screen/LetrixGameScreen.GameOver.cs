namespace Studio.Game;

// Handles a word that was found, or for which all guesses are used up.
public sealed partial class LetrixGameScreen
{
    /// <summary>A single word is no streak worth buying back.</summary>
    private const int ShortestStreak = 2;

    private bool _hasOfferedStreak;

    /// <summary>A lost streak can be restored, which extends the current one. It is offered once per visit, and again after the next loss.</summary>
    private bool IsStreakOffered => !_hasOfferedStreak && !IsQuest && Letrix.IsStreakEnabled
        && GameState.Player.LetrixStreakState is { StreakExpiresAfter: not null, PrevStreak: >= ShortestStreak } streak
        && LetrixKeepStreakCommand.GetKept(streak, GameTime.NowLocal) > streak.CurrentStreak;

    /// <summary>
    /// Offers another guess, finishes the word, celebrates, and then continues with the next word or returns. For a word that was already finished,
    /// only the last part is shown again.
    /// </summary>
    private async Task GameOver(bool wordCorrect)
    {
        _updateTimer = false;
        StopTyping();
        if (!wordCorrect && !IsQuest && WordState is { Finished: false })
        {
            await StopTiming();
            if (await WhileHere(PurchaseGuessPopup.Display(_activeWord)))
            {
                await StartTiming();
                await PlayExtraGuess();
                return;
            }
        }

        bool isNew = WordState is { Finished: false };
        _hasOfferedStreak &= wordCorrect || !isNew;
        bool hasNext, playAgain;
        var rewards = await Letrix.BoardFinishedUnseen(_activeWord, wordCorrect, IsQuest);
        // The gems are added to the displayed balance once they have flown out of the chest.
        var flight = new RewardFlight(rewards);
        try
        {
            Keyboard.SetInputDisabled(true);
            // After finding a word, players return to the home screen, which offers the next one.
            hasNext = !IsQuest && !wordCorrect && await WhileHere(Letrix.GetNextWord()) is not null;
            playAgain = wordCorrect ? await Celebrate(rewards, isNew) : await ShowLoss(hasNext);
        }
        finally
        {
            flight.End();
        }

        playAgain = hasNext ? await OfferNextWord() : playAgain;
        await OfferStreak();
        if (playAgain)
        {
            await WhileHere(GameBoard.DoOutroAnimation(0));
            await WhileHere(Setup(_args));
            _displayed = OnDisplayed();
            await OnPostDisplayed();
        }
        else
        {
            if (isNew)
            {
                CountExit(wordCorrect ? "win" : "lose");
            }

            await DoBackButtonAsync(complete: true);
        }
    }

    private async Task PlayExtraGuess()
    {
        GameBoard.AddExtraGuess(animateIn: true);
        if (MustReuseLetters && WordState is { Guesses: [.., var last] })
        {
            await GameBoard.LockInCorrectLetters(Letrix.GetLetterStates(last, _activeWord.word));
        }

        _updateTimer = true;
        StartTyping();
    }

    private async Task<bool> Celebrate(IList<Grant> rewards, bool isNew)
    {
        if (isNew)
        {
            ServiceLocator.Sound.PlayClip("MatchOver");
            await WhileHere(CelebrationOverlay.Show(WordState?.Guesses.Count ?? 0));
            CelebrationOverlay.Leave();
        }

        if (IsQuest)
        {
            return false;
        }

        if (rewards.Count > 0)
        {
            await WhileHere(ChestOverlayDialog.Display(GameState.Player.Tuning.LetrixDailyWinRewards.ChestType, rewards, systemDialog: false));
            await WhileHere(LetrixManager.SetPrizeSeen(_activeWord));
        }

        return await WhileHere(LetrixBoardStatsDialog.Display(_activeWord.gameBoardEtid, _activeWord));
    }

    /// <summary>The offer of the next word also reveals the lost one.</summary>
    private async Task<bool> ShowLoss(bool hasNext)
    {
        ServiceLocator.Sound.PlayClip("MatchOverLost");
        return !hasNext && !IsQuest && await WhileHere(LetrixGameOverDialog.Display(_activeWord.gameBoardEtid, _activeWord));
    }

    private async Task<bool> OfferNextWord()
    {
        // The day may have changed while the player was looking at the last word.
        if (await WhileHere(Letrix.GetNextWord()) is not { Board: var board, Word: var word })
        {
            return false;
        }

        bool isFree = Letrix.IsFree(board, word);
        bool isTaken = await WhileHere(LetrixGameKeepPlayingDialog.Display(
            word.gameBoardEtid, word, _activeWord.word, isFree ? 0 : board.CoinCost, requiresVideo: !isFree));
        if (isTaken)
        {
            _args!.gameBoardEtid = word.gameBoardEtid;
        }

        return isTaken;
    }

    private async Task OfferStreak()
    {
        if (IsStreakOffered)
        {
            _hasOfferedStreak = true;
            await WhileHere(LetrixStreakDialog.Display());
        }
    }
}
