namespace Studio.Game;

/// <summary>Parameters of <see cref="DailyChallengeFailedDialog"/>. The result is true if the player has paid for another attempt.</summary>
public sealed class DailyChallengeFailedDialogParameters : BaseDialogParams<bool>
{
    public required int TargetPoints { get; init; }

    public required int ActualPoints { get; init; }
}
