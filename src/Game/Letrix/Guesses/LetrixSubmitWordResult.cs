namespace Studio.Game;

/// <summary>The result of a guess. Letter states are only set for an accepted one.</summary>
public readonly record struct LetrixSubmitWordResult(LetrixSubmitWordResult.State state, string word, List<LetrixLetterState> letterStates)
{
    public enum State
    {
        Error,
        InvalidWord,
        InvalidReuseLetter,
        NoMoreGuesses,
        ValidGuess,
        CorrectWord,
    }
}
