/*
 * Carries the match summary in and the video's extra rewards out.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="RankingChallengeFinishedDialog"/>.</summary>
public sealed class RankingChallengeFinishedDialogParams : BaseDialogParams<IReadOnlyList<Grant>>
{
    public RankingChallengeFinishedDialogParams()
    {
        // Stays empty unless a video is watched.
        Result = [];
    }

    public required MatchEndSummary Summary { get; init; }
}
