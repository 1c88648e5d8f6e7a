namespace Studio.Game;

/// <summary>Asks to celebrate one reward.</summary>
public sealed class SingleRewardCelebrationDialogParams : BaseDialogParams<bool>
{
    public SingleRewardCelebrationDialogParams() => Result = true;

    public required Grant Grant { get; init; }

    /// <summary>Said below the reward; may be empty.</summary>
    public string Message { get; init; } = "";
}
