namespace Studio.Game;

// What happens when a word is found, or the guesses are used up.
public sealed partial class LetrixGameScreen
{
    /// <summary>
    /// Offers another guess, ends the word, celebrates, and then goes on to the next word or back. For a word that was over before
    /// only the last part comes again.
    /// </summary>
    private async Task GameOver(bool wordCorrect)
    {
        _updateTimer = false;
        StopTyping();
        if (!wordCorrect && !IsQuest && WordState is { Finished: false } && await WhileHere(PurchaseGuessPopup.Display(_activeWord)))
        {
            await PlayExtraGuess();
            return;
        }

        bool isNew = WordState is { Finished: false };
        var rewards = await Letrix.BoardFinished(_activeWord, wordCorrect, IsQuest);
        Keyboard.SetInputDisabled(true);
        var nextBoard = IsQuest ? null : await WhileHere(Letrix.GetPlayableBoard());
        bool playAgain = wordCorrect ? await Celebrate(rewards, isNew) : await ShowLoss(nextBoard);
        playAgain = await OfferNextBoard(nextBoard, wordCorrect) ?? playAgain;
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
            CountExit(wordCorrect ? "win" : "lose");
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
            CelebrationOverlay.Clear();
        }

        if (IsQuest)
        {
            return false;
        }

        if (rewards.Count > 0)
        {
            await WhileHere(ChestOverlayDialog.Display(GameState.Player.Tuning.LetrixDailyWinRewards.ChestType, rewards, systemDialog: false));
        }

        return await WhileHere(LetrixBoardStatsDialog.Display(_activeWord.gameBoardEtid, _activeWord));
    }

    private async Task<bool> ShowLoss(LetrixExtraBoard? nextBoard)
    {
        ServiceLocator.Sound.PlayClip("MatchOverLost");
        return nextBoard is null && !IsQuest && await WhileHere(LetrixGameOverDialog.Display(_activeWord.gameBoardEtid, _activeWord));
    }

    /// <summary>Null when there is nothing to offer.</summary>
    private async Task<bool?> OfferNextBoard(LetrixExtraBoard? nextBoard, bool wordCorrect)
    {
        if (nextBoard is null
            || Letrix.GetGameBoardEtid(nextBoard.BoardLocEtid, Letrix.WordLocale) is not (> 0 and var board)
            || await WhileHere(Letrix.GetActiveWord(board)) is not { } word
            || (nextBoard.RequireRv && nextBoard.CoinCost < 1 && !ServiceLocator.Ads.IsRewardedVideoAvailable()))
        {
            return null;
        }

        bool isTaken = await WhileHere(LetrixGameKeepPlayingDialog.Display(board, word, wordCorrect ? "" : _activeWord.word, nextBoard.CoinCost, nextBoard.RequireRv));
        if (isTaken)
        {
            _args!.gameBoardEtid = board;
        }

        return isTaken;
    }

    private async Task OfferStreak()
    {
        if (!IsQuest && Letrix.IsStreakEnabled && GameState.Player.LetrixStreakState is { StreakExpiresAfter: not null, PrevStreak: > 0 })
        {
            await WhileHere(LetrixStreakDialog.Display());
        }
    }
}
