namespace Studio.Game;

// Reveals the result of a guess tile by tile.
public sealed partial class LetrixGameBoard
{
    /// <summary>Shows an evaluated guess in the current row, and continues with the next row unless the word was right.</summary>
    /// <param name="states">The state of each letter.</param>
    /// <param name="isCorrect">True if the guess is the word.</param>
    /// <param name="lockInCorrectLetters">Keeps letters at the right position for the next guess.</param>
    /// <param name="animate">False to show earlier guesses without animation.</param>
    /// <param name="found">Called with each letter when its tile is revealed.</param>
    public async Task SetWord(
        string word, IReadOnlyList<LetrixLetterState> states, bool isCorrect, bool lockInCorrectLetters, bool animate, Action<string, LetrixLetterState>? found = null)
    {
        if (InputDisabled || IsFull)
        {
            return;
        }

        SetInputDisabled(true);
        var row = Row;
        var flips = new List<Task>();
        for (int i = 0; i < row.Count; i++)
        {
            var (letter, letterState) = (word[i].ToString(), states[i]);
            SetLetter(row[i], letter);
            var state = LetterStateToTileState(letterState);
            if (!animate)
            {
                SetTileState(row[i], state);
            }
            else if (!row[i].LockedIn)
            {
                flips.Add(row[i].TileInstance.PlayLetterRevealAnim(flips.Count, state, () => found?.Invoke(letter, letterState)));
            }
        }

        if (animate)
        {
            _lastHighlightedState = null;
        }

        await Task.WhenAll(flips);
        if (IsDestroyed)
        {
            return;
        }

        if (!isCorrect)
        {
            (_curRowIndex, _curColIndex) = (_curRowIndex + 1, 0);
            if (lockInCorrectLetters)
            {
                await LockInCorrectLetters(states);
            }

            SetTileState(_curRowIndex, _curColIndex, TileState.Highlighted);
        }
        else if (animate)
        {
            await Task.WhenAll(row.Select((tile, i) => tile.TileInstance.PlayWordCorrectAnim(i)));
        }

        if (!IsDestroyed)
        {
            SetInputDisabled(false);
        }
    }

    /// <summary>Puts the letters that were guessed at the right position into the current row.</summary>
    public async Task LockInCorrectLetters(IReadOnlyList<LetrixLetterState> states)
    {
        for (int i = 0; i < states.Count && !IsFull; i++)
        {
            if (states[i] == LetrixLetterState.Correct)
            {
                await SetLetterLocked(i, animate: false);
            }
        }
    }

    /// <summary>Puts the right letter permanently into the current row.</summary>
    public async Task SetLetterLocked(int index, bool animate)
    {
        if (IsFull || index < 0 || index >= Row.Count)
        {
            return;
        }

        var tile = Row[index];
        tile.LockedIn = true;
        SetLetter(tile, _activeWord.word[index].ToString());
        if (index == _curColIndex)
        {
            // If this letter completes the row, the word can be submitted.
            ShiftCurColIndex(1, swap: Row.Exists(other => other.Letter.Length == 0));
            HighlightNext();
        }

        if (!animate)
        {
            SetTileState(tile, TileState.Correct);
            return;
        }

        SetInputDisabled(true);
        await tile.TileInstance.PlayLetterRevealAnim(0, TileState.Correct);
        if (!IsDestroyed)
        {
            SetInputDisabled(false);
        }
    }

    public Task PlayInvalidWordAnimation() =>
        IsFull ? Task.CompletedTask : Task.WhenAll(Row.Select(tile => tile.TileInstance.PlayInvalidAnim()));
}
