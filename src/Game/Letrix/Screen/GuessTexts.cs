using Studio.Engine;

namespace Studio.Game;

/// <summary>The text keys of the praise for one number of guesses.</summary>
public sealed class GuessTexts : ITemplateRecord
{
    public List<string> Texts = [];
}
