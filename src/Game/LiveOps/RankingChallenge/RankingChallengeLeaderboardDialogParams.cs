namespace Studio.Game;

/// <summary>Asks for the end of a day or a week of the ranking challenge.</summary>
public sealed class RankingChallengeLeaderboardDialogParams : BaseDialogParams<bool>
{
    public RankingChallengeLeaderboardDialogParams() => AssetName = "UI/RankingChallenge/" + nameof(RankingChallengeLeaderboardDialog);

    public required RankingResult Ended { get; init; }
}
