namespace Studio.Game;

/// <summary>Asks whether the player tries a failed challenge again. True when another try is paid for.</summary>
public sealed class DailyChallengeFailedDialogParameters : BaseDialogParams<bool>
{
    public required int TargetPoints { get; init; }

    public required int ActualPoints { get; init; }
}
