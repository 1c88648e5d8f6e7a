namespace Studio.Game;

/// <summary>Asks for the end of a match of the ranking challenge.</summary>
public sealed class RankingChallengeFinishedDialogParams : BaseDialogParams<bool>
{
    public RankingChallengeFinishedDialogParams() => AssetName = "UI/RankingChallenge/" + nameof(RankingChallengeFinishedDialog);

    public required MatchEndSummary Summary { get; init; }
}
