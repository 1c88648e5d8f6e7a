using Studio.Engine;

namespace Studio.Game;

/// <summary>Base class of dialogs about a word. They can show it in tiles, and count down to the next one.</summary>
public abstract class LetrixWordDialog<TParams> : BaseDialog<TParams>
    where TParams : LetrixWordDialogParams
{
    public TextLabel NextPuzzleTimerText = null!;
    public SceneObject TimerContainer = null!;

    /// <summary>The text of the countdown when the next word is available.</summary>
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
