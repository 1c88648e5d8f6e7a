namespace Studio.Game;

/// <summary>The current word of a board, with the key under which the player's guesses are stored.</summary>
public class LetrixActiveBoardWord
{
    public int gameBoardEtid { get; init; }

    /// <summary>The word in lower case.</summary>
    public string word { get; init; } = "";

    /// <summary>0 on a random board, otherwise the number of the board's period.</summary>
    public int dateOffset { get; init; }

    public bool IsValid => word.Length > 0;

    public bool IsTimeLimited => this is LetrixTimeLimitedWord;
}
