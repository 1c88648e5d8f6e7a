using Studio.Engine;

namespace Studio.Game;

/// <summary>The keys of what a word can be praised with that was found in one number of guesses.</summary>
public sealed class GuessTexts : ITemplateRecord
{
    public List<string> Texts = [];
}
