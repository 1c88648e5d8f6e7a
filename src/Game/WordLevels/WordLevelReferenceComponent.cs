namespace Studio.Game;

/// <summary>The place of a word level among the others.</summary>
public sealed partial class WordLevelReferenceComponent
{
    /// <summary>The name of the template of a level, by the number that players see.</summary>
    public static string WordLevelToName(int id) => $"e_word_level_{id:0000}";
}
