namespace Studio.Game;

/// <summary>The word that a board hides now, with the key under which the player's guesses are kept.</summary>
public class LetrixActiveBoardWord
{
    public int gameBoardEtid { get; init; }

    /// <summary>The word in lower case.</summary>
    public string word { get; init; } = "";

    /// <summary>Zero on a random board, else the number of the board's period.</summary>
    public int dateOffset { get; init; }

    public bool IsValid => word.Length > 0;

    public bool IsTimeLimited => this is LetrixTimeLimitedWord;
}
