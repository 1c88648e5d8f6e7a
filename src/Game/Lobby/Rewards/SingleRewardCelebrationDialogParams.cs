namespace Studio.Game;

/// <summary>Parameters of <see cref="SingleRewardCelebrationDialog"/>.</summary>
public sealed class SingleRewardCelebrationDialogParams : BaseDialogParams<bool>
{
    public SingleRewardCelebrationDialogParams() => Result = true;

    public required Grant Grant { get; init; }

    /// <summary>The text below the reward. Can be empty.</summary>
    public string Message { get; init; } = "";
}
