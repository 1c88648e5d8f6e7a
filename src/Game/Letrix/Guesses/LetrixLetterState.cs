namespace Studio.Game;

/// <summary>What a guess has shown about a letter. A higher value is a better finding.</summary>
public enum LetrixLetterState
{
    /// <summary>Not in the word, or no more often than was found already.</summary>
    NotUsed,

    InWord,

    /// <summary>The letter is in the word, at this very place.</summary>
    Correct,

    /// <summary>Nothing is known of the letter yet.</summary>
    Default,
}
