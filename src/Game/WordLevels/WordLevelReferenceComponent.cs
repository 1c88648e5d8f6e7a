namespace Studio.Game;

/// <summary>The position of a word level among the others.</summary>
public sealed partial class WordLevelReferenceComponent
{
    /// <summary>Returns the name of a level's template, by the number that players see.</summary>
    public static string WordLevelToName(int id) => $"e_word_level_{id:0000}";
}
