namespace Studio.Game;

/// <summary>Asks what the ranking challenge is about.</summary>
public sealed class RankingChallengeIntroDialogParams : BaseDialogParams<bool>
{
    public RankingChallengeIntroDialogParams()
    {
        Result = true;
    }
}
