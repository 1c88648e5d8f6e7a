using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>The grid of tiles: a row for each guess. It shows what the game decides, and takes letters at its cursor.</summary>
public sealed partial class LetrixGameBoard : Component
{
    public float MaxTileSize = 160;
    public RectTransform GameBoardContainer = null!;
    public SceneObject AnimationContainer = null!;
    public ScrollView GameBoardScrollRect = null!;
    public LetrixGameBoardTile TileTemplate = null!;
    public Grid TileContainer = null!;

    private readonly List<List<GameBoardTileState>> _tileStates = [];
    private LetrixGameBoardComponent _gameBoard = new();
    private LetrixActiveBoardWord _activeWord = new();
    private GameBoardTileState? _lastHighlighted;
    private Vector2 _lastContainerSize;

    /// <summary>The row that is typed; the number of rows when all are used.</summary>
    public int curRowIndex { get; private set; }

    /// <summary>The place of the next letter; the word's length when the row is full.</summary>
    public int curColIndex { get; private set; }

    public bool InputDisabled { get; private set; }

    public bool CanSubmitWord => curColIndex == _gameBoard.WordLen;

    private bool IsOpen => !InputDisabled && curRowIndex < _tileStates.Count;

    private List<GameBoardTileState> CurrentRow => _tileStates[curRowIndex];

    /// <summary>Begins an empty board.</summary>
    public void Setup(LetrixGameBoardComponent gameBoard, LetrixActiveBoardWord activeWord)
    {
        (_gameBoard, _activeWord) = (gameBoard, activeWord);
        (curRowIndex, curColIndex, _lastHighlighted) = (0, 0, null);
        foreach (var tile in _tileStates.SelectMany(row => row))
        {
            tile.tileInstance.SceneObject.Destroy();
        }

        _tileStates.Clear();
        TileTemplate.SceneObject.SetActive(false);
        SetupTileContainer();
        for (int row = 0; row < gameBoard.Guesses; row++)
        {
            CreateTileRow();
        }

        SetInputDisabled(false);
        Highlight();
    }

    public void SetInputDisabled(bool disabled) => InputDisabled = disabled;

    /// <summary>Types a letter.</summary>
    public void SetLetter(string letter)
    {
        if (IsOpen && curColIndex < _gameBoard.WordLen)
        {
            var tile = CurrentRow[curColIndex];
            SetTileLetter(tile, letter);
            tile.tileInstance.PlayLetterSetAnim();
            ShiftCurColIndex(1, swap: false);
            Highlight();
        }
    }

    /// <summary>Takes back the last letter that was typed.</summary>
    public void RemoveLetter()
    {
        if (IsOpen)
        {
            ShiftCurColIndex(-1, swap: false);
            if (curColIndex < _gameBoard.WordLen)
            {
                SetTileLetter(CurrentRow[curColIndex], "");
                Highlight();
            }
        }
    }

    /// <summary>What stands in the row now.</summary>
    public string GetWord() => IsOpen ? string.Concat(CurrentRow.Select(tile => tile.letter)) : "";

    public bool AreAllLettersLockedIn => curRowIndex < _tileStates.Count && CurrentRow.TrueForAll(tile => tile.lockedIn);

    /// <summary>Adds a guess that the player has bought.</summary>
    public void AddExtraGuess(bool animateIn)
    {
        var row = CreateTileRow();
        for (int column = 0; animateIn && column < row.Count; column++)
        {
            row[column].tileInstance.FadeIn(ExtraGuessSeconds, ExtraGuessDelay * column);
        }

        (curRowIndex, curColIndex) = (_tileStates.Count - 1, 0);
        Highlight();
        ScrollToBottom(animateIn ? ExtraGuessSeconds : 0, checkAlreadyOnBottom: false);
    }

    public void ScrollToBottom(float duration, bool checkAlreadyOnBottom)
    {
        if (!checkAlreadyOnBottom || (GameBoardScrollRect.Vertical && GameBoardScrollRect.VerticalPosition >= 0.001f))
        {
            GameBoardScrollRect.ScrollTo(GameBoardScrollRect.Limit, duration);
        }
    }

    protected override void Update()
    {
        if (_tileStates.Count > 0 && GameBoardContainer.SceneObject.Parent!.Transform.Size != _lastContainerSize)
        {
            SetupTileContainer();
        }
    }

    private static void SetTileLetter(GameBoardTileState tile, string letter)
    {
        tile.letter = letter;
        tile.tileInstance.SetLetter(letter);
    }

    /// <summary>The tiles get as large as the base rows allow; rows that were bought are scrolled.</summary>
    private void SetupTileContainer()
    {
        _lastContainerSize = GameBoardContainer.SceneObject.Parent!.Transform.Size;
        var count = new Vector2(_gameBoard.WordLen, _gameBoard.Guesses);
        var gaps = new Vector2(TileContainer.Spacing, TileContainer.RowSpacing) * (count - Vector2.One);
        var fitting = (_lastContainerSize - gaps - TileContainer.Padding.Total) / count;
        float side = MathF.Min(MathF.Min(fitting.X, fitting.Y), MaxTileSize);
        TileContainer.Columns = _gameBoard.WordLen;
        TileContainer.CellSize = new Vector2(side);
        GameBoardContainer.SetSize(count * side + gaps + TileContainer.Padding.Total);
    }

    private List<GameBoardTileState> CreateTileRow()
    {
        var row = new List<GameBoardTileState>();
        for (int column = 0; column < _gameBoard.WordLen; column++)
        {
            var tile = TileTemplate.SceneObject.Clone(TileContainer.SceneObject).GetComponent<LetrixGameBoardTile>()!;
            tile.SceneObject.SetActive(true);
            tile.Init(AnimationContainer);
            tile.SetLetter("");
            tile.CG.Alpha = 0;
            row.Add(new GameBoardTileState { tileInstance = tile });
        }

        _tileStates.Add(row);
        GameBoardScrollRect.Vertical = _tileStates.Count > _gameBoard.Guesses;
        return row;
    }

    private void Highlight()
    {
        if (curRowIndex < _tileStates.Count && curColIndex < _gameBoard.WordLen)
        {
            SetTileState(CurrentRow[curColIndex], TileState.Highlighted);
        }
    }

    private void SetTileState(GameBoardTileState tile, TileState state)
    {
        var last = _lastHighlighted == tile ? null : _lastHighlighted;
        _lastHighlighted = last;
        tile.tileInstance.SetTileState(state);
        if (state == TileState.Highlighted)
        {
            if (last is { tileInstance: { IsDestroyed: false, IsCorrectState: false } old })
            {
                old.SetTileState(TileState.Normal);
            }

            _lastHighlighted = tile;
        }
    }

    /// <summary>Moves the cursor past locked tiles.</summary>
    private void ShiftCurColIndex(int inc, bool swap)
    {
        for (int column = curColIndex + inc; column >= 0 && column < _gameBoard.WordLen; column += inc)
        {
            if (!CurrentRow[column].lockedIn)
            {
                curColIndex = column;
                return;
            }
        }

        if (inc < 0 && (curColIndex == _gameBoard.WordLen || !CurrentRow[curColIndex].lockedIn))
        {
            return;
        }

        if (swap)
        {
            ShiftCurColIndex(-inc, swap: false);
        }
        else
        {
            curColIndex = _gameBoard.WordLen;
        }
    }
}
