namespace Studio.Game;

/// <summary>A word in the list of found bonus words.</summary>
public sealed class FoundBonusWord : GridCellItem
{
    public TextLabel WordText = null!;

    public override void OnNewDataReceived() => WordText.Text = ((FoundBonusWordData)Data!).Word.ToUpperInvariant();
}
