namespace Studio.Game;

/// <summary>What a guess has revealed about a letter. Higher values are better.</summary>
public enum LetrixLetterState
{
    /// <summary>The letter isn't in the word, or no more often than already found.</summary>
    NotUsed,

    InWord,

    /// <summary>The letter is in the word at this position.</summary>
    Correct,

    /// <summary>Nothing is known about the letter yet.</summary>
    Default,
}
