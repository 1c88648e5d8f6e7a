namespace Studio.Game;

/// <summary>Parameters of <see cref="SoloChallengeDialog"/>. The result is true if the player wants to play.</summary>
public sealed class SoloChallengeDialogParams : BaseDialogParams<bool>
{
    /// <summary>The match that has just ended, or null to show the goal before a match.</summary>
    public MatchEndSummary? Summary { get; init; }
}
