namespace Studio.Game;

/// <summary>Asks for the dialog of the solo challenge. The answer is true for who plays on.</summary>
public sealed class SoloChallengeDialogParams : BaseDialogParams<bool>
{
    /// <summary>The match that has just ended; null before one.</summary>
    public MatchEndSummary? Summary { get; init; }
}
