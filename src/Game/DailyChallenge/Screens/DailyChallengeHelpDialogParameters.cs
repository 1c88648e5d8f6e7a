namespace Studio.Game;

/// <summary>Asks to explain the daily challenge.</summary>
public sealed class DailyChallengeHelpDialogParameters : BaseDialogParams<bool>
{
    /// <param name="isMeta">Explains by which time it brings how many stars.</param>
    public DailyChallengeHelpDialogParameters(bool isMeta)
    {
        AssetName = isMeta ? "UI/DailyChallenge/DailyChallengeTimerHelpDialog" : "UI/DailyChallenge/DailyChallengeHelpDialog";
        (IsMeta, Result) = (isMeta, true);
    }

    public bool IsMeta { get; }
}
