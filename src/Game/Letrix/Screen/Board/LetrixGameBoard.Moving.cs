namespace Studio.Game;

// The board comes and goes, gets longer and scrolls.
public sealed partial class LetrixGameBoard
{
    private const float IntroAnimDuration = 0.24f;
    private const float IntroAnimRowDelay = 0.05f;
    private const float IntroAnimColDelay = 0.03f;
    private const float ExtraGuessAnimDuration = 0.35f;
    private const float ExtraGuessAnimDelay = 0.07f;

    public bool ScrollingToBottom => GameBoardScrollRect.IsJumping;

    /// <summary>Adds a row and goes to its beginning. One that doesn't come in by itself is seen with the whole board.</summary>
    public void AddExtraGuess(bool animateIn)
    {
        CreateTileRow();
        SetInputDisabled(InputDisabled);
        (_curRowIndex, _curColIndex) = (_tileStates.Count - 1, 0);
        SetTileState(_curRowIndex, 0, TileState.Highlighted);
        for (int i = 0; animateIn && i < Row.Count; i++)
        {
            Row[i].TileInstance.FadeIn(ExtraGuessAnimDuration, ExtraGuessAnimDelay * i);
        }

        ScrollToBottom(animateIn ? ExtraGuessAnimDuration : 0, checkAlreadyOnBottom: false);
    }

    public void ScrollToBottom(float duration, bool checkAlreadyOnBottom)
    {
        if (HasExtraRows && !(checkAlreadyOnBottom && GameBoardScrollRect.VerticalPosition < 0.001f))
        {
            GameBoardScrollRect.ScrollTo(GameBoardScrollRect.Limit, duration);
        }
    }

    public Task DoIntroAnimation(float startDelay) => FadeBoard(startDelay, fadesIn: true);

    public Task DoOutroAnimation(float startDelay) => FadeBoard(startDelay, fadesIn: false);

    /// <summary>Letters that come while the board fades in count.</summary>
    private async Task FadeBoard(float startDelay, bool fadesIn)
    {
        if (!fadesIn)
        {
            SetInputDisabled(true);
        }

        float longest = 0;
        for (int row = 0; row < _tileStates.Count; row++)
        {
            for (int col = 0; col < _tileStates[row].Count; col++)
            {
                // The rows above those in sight come at once.
                int seenRow = row - (_tileStates.Count - _gameBoard.Guesses);
                float delay = MathF.Max(0, startDelay + IntroAnimRowDelay * seenRow + IntroAnimColDelay * col);
                longest = MathF.Max(longest, delay);
                var tile = _tileStates[row][col].TileInstance;
                if (fadesIn)
                {
                    tile.FadeIn(IntroAnimDuration, delay);
                }
                else
                {
                    tile.FadeOut(IntroAnimDuration, delay);
                }
            }
        }

        await GameApp.Current.Waits.Seconds(longest + IntroAnimDuration);
        if (!IsDestroyed && !fadesIn)
        {
            SetInputDisabled(false);
        }
    }
}
