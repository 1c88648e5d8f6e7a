using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows a word in capitals, as on a board.</summary>
public sealed class DebugBonusWord : Component
{
    public TextLabel Word = null!;

    public void SetWord(string word) => Word.Text = word.ToUpperInvariant();
}
