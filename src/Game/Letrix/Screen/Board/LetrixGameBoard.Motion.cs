/*
 * Carries an evaluated guess through the board and fades the whole board in or out. SetWord fills
 * the current row, waits for its flips, then either moves to the next row or lets the row jump.
 * After a wrong guess, LockInCorrectLetters passes each right position to SetLetterLocked, which
 * writes into whichever row is current, so the row index has to advance first. SetWord, animated
 * locking and FadeBoard disable input while they wait and enable it again only if the board still
 * exists.
 */
namespace Studio.Game;

public sealed partial class LetrixGameBoard
{
    private const float IntroSeconds = 0.25f;
    private const float IntroRowDelay = 0.05f;
    private const float IntroColumnDelay = 0.03f;
    private const float ExtraGuessSeconds = 0.35f;
    private const float ExtraGuessDelay = 0.05f;

    /// <summary>Writes a guess into its row and shows what it has found.</summary>
    /// <param name="word">The guess.</param>
    /// <param name="states">What it has found, letter by letter.</param>
    /// <param name="isCorrect">It is the word.</param>
    /// <param name="lockInCorrectLetters">Letters at their place stay for the next guess.</param>
    /// <param name="animate">False for guesses of an earlier visit.</param>
    public async Task SetWord(string word, List<LetrixLetterState> states, bool isCorrect, bool lockInCorrectLetters, bool animate)
    {
        if (!IsOpen)
        {
            return;
        }

        SetInputDisabled(true);
        var row = CurrentRow;
        var flips = new List<Task>();
        for (int i = 0; i < row.Count; i++)
        {
            SetTileLetter(row[i], word[i].ToString());
            var state = LetterStateToTileState(states[i]);
            if (!animate)
            {
                SetTileState(row[i], state);
            }
            else if (!row[i].lockedIn)
            {
                // The number of flips so far serves as the delay index, so locked tiles leave no
                // pause. With columns 0 and 2 of five locked, columns 1, 3 and 4 get the indexes
                // 0, 1 and 2.
                flips.Add(row[i].tileInstance.PlayLetterRevealAnim(flips.Count, state));
            }
        }

        _lastHighlighted = null;
        await Task.WhenAll(flips);
        // The board can be destroyed during the flips, and its tiles must not be touched after
        // that.
        if (IsDestroyed)
        {
            return;
        }

        if (!isCorrect)
        {
            (curRowIndex, curColIndex) = (curRowIndex + 1, 0);
            if (lockInCorrectLetters)
            {
                // The row has already advanced, so the letters that were right in the old row are
                // written into the new one.
                await LockInCorrectLetters(states);
            }

            Highlight();
        }
        else if (animate)
        {
            await Task.WhenAll(row.Select((tile, column) => tile.tileInstance.PlayWordCorrectAnim(column)));
        }

        if (!IsDestroyed)
        {
            SetInputDisabled(false);
        }
    }

    public async Task LockInCorrectLetters(List<LetrixLetterState> states)
    {
        for (int i = 0; i < states.Count; i++)
        {
            if (states[i] == LetrixLetterState.Correct)
            {
                await SetLetterLocked(i, animate: false);
            }
        }
    }

    /// <summary>Puts the word's own letter into a place of the row, where it stays.</summary>
    public async Task SetLetterLocked(int index, bool animate)
    {
        // After a wrong last guess the row index equals the number of rows, so locking then does
        // nothing.
        if (curRowIndex >= _tileStates.Count || index < 0 || index >= _gameBoard.WordLen)
        {
            return;
        }

        var tile = CurrentRow[index];
        tile.lockedIn = true;
        if (index == curColIndex)
        {
            // The next typed letter must not land on the locked tile. The flag is set before the
            // search so that the tile is skipped. With column 4 of five locked and column 3 open,
            // nothing is left to the right, so the search turns round and stops at 3.
            ShiftCurColIndex(1, swap: true);
            Highlight();
        }

        SetTileLetter(tile, _activeWord.word[index].ToString());
        if (!animate)
        {
            SetTileState(tile, TileState.Correct);
            return;
        }

        SetInputDisabled(true);
        await tile.tileInstance.PlayLetterRevealAnim(0, TileState.Correct);
        if (!IsDestroyed)
        {
            SetInputDisabled(false);
        }
    }

    public Task PlayInvalidWordAnimation() => curRowIndex < _tileStates.Count
        ? Task.WhenAll(CurrentRow.Select(tile => tile.tileInstance.PlayInvalidAnim()))
        : Task.CompletedTask;

    public Task DoIntroAnimation(float startDelay) => FadeBoard(startDelay, (tile, delay) => tile.FadeIn(IntroSeconds, delay));

    public Task DoOutroAnimation(float startDelay) => FadeBoard(startDelay, (tile, delay) => tile.FadeOut(IntroSeconds, delay));

    private static TileState LetterStateToTileState(LetrixLetterState state) => state switch
    {
        LetrixLetterState.NotUsed => TileState.NotUsed,
        LetrixLetterState.InWord => TileState.InWord,
        LetrixLetterState.Correct => TileState.Correct,
        _ => TileState.Normal,
    };

    /// <summary>Tile by tile from the top left; rows that are scrolled away don't wait.</summary>
    private async Task FadeBoard(float startDelay, Action<LetrixGameBoardTile, float> fade)
    {
        SetInputDisabled(true);
        // With eight rows and six initial guesses, two rows are hidden. Row 2 then starts at the
        // start delay, and earlier rows get less, but never below zero.
        int hidden = _tileStates.Count - _gameBoard.Guesses;
        float last = 0;
        for (int row = 0; row < _tileStates.Count; row++)
        {
            for (int column = 0; column < _gameBoard.WordLen; column++)
            {
                last = Math.Max(0, startDelay + IntroRowDelay * (row - hidden) + IntroColumnDelay * column);
                fade(_tileStates[row][column].tileInstance, last);
            }
        }

        // Delays grow with row and column, so the last one computed is the longest. Six rows of
        // five letters without a start delay give 0.25 + 0.12, plus 0.25 for the fade itself: 0.62
        // seconds.
        await GameApp.Current.Waits.Seconds(last + IntroSeconds);
        if (!IsDestroyed)
        {
            SetInputDisabled(false);
        }
    }
}
