/*
 * Keeps the rows of tiles, the position for the next letter and the input lock, which typing,
 * revealing and scrolling share. Setup has to run first, because it stores the board and the word,
 * sizes the grid and creates a row for each initial guess. A column index equal to the word length
 * means that no tile is waiting for a letter, and a row index equal to the number of rows means
 * that no guess is left. Looks change through SetTileState, which also moves the highlight, and
 * Update fits the tiles again when the room changes.
 */
using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// The rows of tiles. It shows typed letters and the results of guesses, but doesn't evaluate them. If the player has bought more rows, it scrolls.
/// </summary>
public sealed partial class LetrixGameBoard : Component
{
    /// <summary>Contains the rows, and has the size of the initial ones.</summary>
    public RectTransform GameBoardContainer = null!;
    public ScrollView GameBoardScrollRect = null!;
    public LetrixGameBoardTile TileTemplate = null!;

    public float MaxTileSize = 176;

    private readonly List<List<GameBoardTileState>> _tileStates = [];
    private LetrixGameBoardComponent _gameBoard = new();
    private LetrixActiveBoardWord _activeWord = new();
    /// <summary>
    /// Remembered so that the next highlight can clear this one; null if no tile is highlighted.
    /// </summary>
    private GameBoardTileState? _lastHighlightedState;
    private int _curRowIndex;
    private int _curColIndex;
    private Vector2 _lastContainerSize;

    /// <summary>True while the board accepts no letters.</summary>
    public bool InputDisabled { get; private set; }

    /// <summary>
    /// In a row of five, typing into column 4 moves the index to 5, and the word can be submitted.
    /// Removing a letter moves it back.
    /// </summary>
    public bool CanSubmitWord => !IsFull && _curColIndex == _gameBoard.WordLen;

    private Grid TileContainer => field ??= GameBoardScrollRect.Content.SceneObject.GetComponent<Grid>()!;

    private bool IsFull => _curRowIndex >= _tileStates.Count;

    private List<GameBoardTileState> Row => _tileStates[_curRowIndex];

    private bool HasExtraRows => _tileStates.Count > _gameBoard.Guesses;

    /// <summary>
    /// Measured on the parent, because the container's own size is calculated from this value and
    /// would otherwise feed back into itself.
    /// </summary>
    private Vector2 Room => GameBoardContainer.SceneObject.Parent!.Transform.Size;

    /// <summary>Shows an empty board.</summary>
    public void Setup(LetrixGameBoardComponent gameBoard, LetrixActiveBoardWord activeWord)
    {
        (_gameBoard, _activeWord) = (gameBoard, activeWord);
        (_curRowIndex, _curColIndex, _lastHighlightedState) = (0, 0, null);
        // The states refer to tiles that are destroyed next, so both have to go together.
        _tileStates.Clear();
        TileContainer.SceneObject.DestroyAllChildren();
        SetupTileContainer();
        for (int i = 0; i < gameBoard.Guesses; i++)
        {
            CreateTileRow();
        }

        GameBoardScrollRect.VerticalPosition = 1;
        SetInputDisabled(false);
        SetTileState(0, 0, TileState.Highlighted);
    }

    public void SetInputDisabled(bool disabled)
    {
        InputDisabled = disabled;
        // Depends on the number of rows, so this method must run again after a row is added, even
        // if the lock itself stays the same.
        GameBoardScrollRect.Enabled = !disabled && HasExtraRows;
        // A board that can't scroll isn't clipped, because its tiles jump beyond the edge.
        GameBoardScrollRect.GetComponent<Mask>().SafeSetEnabled(HasExtraRows);
    }

    protected override void Update()
    {
        // Sizes are recalculated only after a real change, not in each frame, and not before Setup
        // has created rows.
        if (_tileStates.Count > 0 && Vector2.Distance(Room, _lastContainerSize) > 0.00001f)
        {
            SetupTileContainer();
        }
    }

    public static TileState LetterStateToTileState(LetrixLetterState state) => state switch
    {
        LetrixLetterState.NotUsed => TileState.NotUsed,
        LetrixLetterState.InWord => TileState.InWord,
        LetrixLetterState.Correct => TileState.Correct,
        _ => TileState.Normal,
    };

    /// <summary>
    /// Finds the largest square tile that fits both ways. Five letters, six guesses, spacing 10 and
    /// a room of 900 by 1010 leave 172 across and 160 down, so tiles are 160 and the container is
    /// 840 by 1010. Only the initial guesses count, so added rows scroll instead of shrinking the
    /// tiles.
    /// </summary>
    private void SetupTileContainer()
    {
        _lastContainerSize = Room;
        var count = new Vector2(_gameBoard.WordLen, _gameBoard.Guesses);
        var gaps = (count - Vector2.One) * TileContainer.Spacing;
        var fitting = (Room - gaps) / count;
        float cell = MathF.Min(MaxTileSize, MathF.Min(fitting.X, fitting.Y));
        TileContainer.Columns = _gameBoard.WordLen;
        TileContainer.CellSize = new Vector2(cell);
        GameBoardContainer.SetSize(count * cell + gaps);
    }

    private void CreateTileRow()
    {
        var row = new List<GameBoardTileState>();
        for (int i = 0; i < _gameBoard.WordLen; i++)
        {
            var tile = TileTemplate.SceneObject.Clone(TileContainer.SceneObject).GetComponent<LetrixGameBoardTile>()!;
            tile.SceneObject.SetActive(true);
            tile.SetLetter("");
            tile.SetTileState(TileState.Normal);
            // New tiles are invisible until FadeIn raises their alpha.
            tile.CG.Alpha = 0;
            row.Add(new GameBoardTileState(tile));
        }

        _tileStates.Add(row);
    }

    /// <summary>
    /// Positions outside the board are ignored, so callers can highlight the row after the last
    /// guess without checking.
    /// </summary>
    private void SetTileState(int row, int col, TileState state)
    {
        if (row >= 0 && row < _tileStates.Count && col >= 0 && col < _tileStates[row].Count)
        {
            SetTileState(_tileStates[row][col], state);
        }
    }

    /// <summary>Only one tile is highlighted at a time.</summary>
    private void SetTileState(GameBoardTileState tile, TileState state)
    {
        // Without this, highlighting the same tile twice would set it back to normal below.
        if (_lastHighlightedState == tile)
        {
            _lastHighlightedState = null;
        }

        tile.TileInstance.SetTileState(state);
        if (state == TileState.Highlighted)
        {
            // A tile that already shows a right letter keeps that look when the highlight moves
            // on.
            if (_lastHighlightedState is { TileInstance: { IsCorrectState: false } last })
            {
                last.SetTileState(TileState.Normal);
            }

            _lastHighlightedState = tile;
        }
    }
}
