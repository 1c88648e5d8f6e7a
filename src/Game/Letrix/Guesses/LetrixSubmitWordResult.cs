namespace Studio.Game;

/// <summary>The answer to a guess. Only an accepted one has letter states.</summary>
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
