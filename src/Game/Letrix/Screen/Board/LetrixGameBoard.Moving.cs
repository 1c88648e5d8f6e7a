namespace Studio.Game;

// Fades the board in and out, adds rows and scrolls.
public sealed partial class LetrixGameBoard
{
    private const float IntroAnimDuration = 0.24f;
    private const float IntroAnimRowDelay = 0.05f;
    private const float IntroAnimColDelay = 0.03f;
    private const float ExtraGuessAnimDuration = 0.35f;
    private const float ExtraGuessAnimDelay = 0.07f;

    public bool ScrollingToBottom => GameBoardScrollRect.IsJumping;

    /// <summary>Adds a row and moves to its start. Without an animation of its own, it appears together with the board.</summary>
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

    /// <summary>Letters that are typed while the board fades in must be accepted.</summary>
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
                // Rows above the visible ones appear without a delay.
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
