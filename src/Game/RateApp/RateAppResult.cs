namespace Studio.Game;

/// <summary>The result of asking for a rating.</summary>
public enum RateAppResult
{
    DidNotPrompt = 0,
    SoftSkip = 1,
    SoftAccept = 2,
}
