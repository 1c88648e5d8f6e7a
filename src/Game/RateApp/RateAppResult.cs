namespace Studio.Game;

/// <summary>What became of the question for a rating.</summary>
public enum RateAppResult
{
    DidNotPrompt = 0,
    SoftSkip = 1,
    SoftAccept = 2,
}
