/*
 * Needs no input, and its result is true from the start.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="RankingChallengeIntroDialog"/>.</summary>
public sealed class RankingChallengeIntroDialogParams : BaseDialogParams<bool>
{
    public RankingChallengeIntroDialogParams()
    {
        Result = true;
    }
}
