namespace Studio.Game;

/// <summary>Shows a bonus word in the list of those that were found.</summary>
public sealed class FoundBonusWord : GridCellItem
{
    public TextLabel WordText = null!;

    public override void OnNewDataReceived() => WordText.Text = ((FoundBonusWordData)Data!).Word.ToUpperInvariant();
}
