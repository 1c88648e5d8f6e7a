namespace Studio.Game;

/// <summary>Parameters of <see cref="DailyChallengeHelpDialog"/>.</summary>
public sealed class DailyChallengeHelpDialogParameters : BaseDialogParams<bool>
{
    /// <param name="isMeta">True to explain how many stars the player gets for which time.</param>
    public DailyChallengeHelpDialogParameters(bool isMeta)
    {
        AssetName = isMeta ? "UI/DailyChallenge/DailyChallengeTimerHelpDialog" : "UI/DailyChallenge/DailyChallengeHelpDialog";
        (IsMeta, Result) = (isMeta, true);
    }

    public bool IsMeta { get; }
}
