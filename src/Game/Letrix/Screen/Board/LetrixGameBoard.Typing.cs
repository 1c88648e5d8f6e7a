namespace Studio.Game;

// Adds and removes letters. The highlight of the next tile skips locked ones.
public sealed partial class LetrixGameBoard
{
    /// <summary>Returns the letters of the current row.</summary>
    public string GetWord() => InputDisabled || IsFull ? "" : string.Concat(Row.Select(tile => tile.Letter));

    public void SetLetter(string letter)
    {
        if (InputDisabled || IsFull || _curColIndex >= _gameBoard.WordLen)
        {
            return;
        }

        SetLetter(Row[_curColIndex], letter);
        Row[_curColIndex].TileInstance.PlayLetterSetAnim();
        ShiftCurColIndex(1, swap: false);
        HighlightNext();
    }

    public void RemoveLetter()
    {
        if (InputDisabled || IsFull)
        {
            return;
        }

        ShiftCurColIndex(-1, swap: false);
        if (_curColIndex < _gameBoard.WordLen)
        {
            SetLetter(Row[_curColIndex], "");
            HighlightNext();
        }
    }

    public bool AreAllLettersLockedIn() => !IsFull && Row.TrueForAll(tile => tile.LockedIn);

    private static void SetLetter(GameBoardTileState tile, string letter)
    {
        tile.Letter = letter;
        tile.TileInstance.SetLetter(letter);
    }

    /// <summary>A full row has no highlighted tile.</summary>
    private void HighlightNext()
    {
        if (_curColIndex < _gameBoard.WordLen)
        {
            SetTileState(_curRowIndex, _curColIndex, TileState.Highlighted);
        }
        else if (_lastHighlightedState is { TileInstance.IsCorrectState: false } last)
        {
            SetTileState(last, TileState.Normal);
        }
    }

    /// <summary>Moves to the next tile that isn't locked. With <paramref name="swap"/>, searches in the other direction if there is none.</summary>
    private void ShiftCurColIndex(int inc, bool swap)
    {
        for (int col = _curColIndex + inc; col >= 0 && col < _gameBoard.WordLen; col += inc)
        {
            if (!Row[col].LockedIn)
            {
                _curColIndex = col;
                return;
            }
        }

        if (inc < 0 && (_curColIndex == _gameBoard.WordLen || !Row[_curColIndex].LockedIn))
        {
            return;
        }

        if (swap)
        {
            ShiftCurColIndex(-inc, swap: false);
            return;
        }

        _curColIndex = _gameBoard.WordLen;
    }
}
