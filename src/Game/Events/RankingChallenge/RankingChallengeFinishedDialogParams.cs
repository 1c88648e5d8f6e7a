namespace Studio.Game;

/// <summary>Asks for the end of a match of the ranking challenge.</summary>
public sealed class RankingChallengeFinishedDialogParams : BaseDialogParams<IReadOnlyList<Grant>>
{
    public RankingChallengeFinishedDialogParams()
    {
        Result = [];
    }

    public required MatchEndSummary Summary { get; init; }
}
