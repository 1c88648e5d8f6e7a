using Studio.Engine;

namespace Studio.Game;

/// <summary>A dialog about a word: it can spell it in tiles, and counts down to the next one.</summary>
public abstract class LetrixWordDialog<TParams> : BaseDialog<TParams>
    where TParams : LetrixWordDialogParams
{
    public TextLabel NextPuzzleTimerText = null!;
    public SceneObject TimerContainer = null!;

    /// <summary>What the countdown shows when the next word is there.</summary>
    protected virtual string TimeOver => "";

    protected void CountDownTo(LetrixTimeLimitedWord? word)
    {
        TimerContainer.SetActive(word is not null);
        if (word is not null)
        {
            Countdown.Begin(NextPuzzleTimerText, word.endTime, () => NextPuzzleTimerText.Text = TimeOver);
        }
    }

    protected static void Spell(List<LetrixGameBoardTile> tiles, string word)
    {
        tiles.ShowEach(word, (tile, letter) =>
        {
            tile.SetLetter(letter.ToString());
            tile.SetTileState(TileState.Correct);
        });
    }
}
