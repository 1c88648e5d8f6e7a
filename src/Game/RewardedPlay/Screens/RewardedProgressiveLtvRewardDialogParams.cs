namespace Studio.Game;

/// <summary>Tells what a full bar has paid.</summary>
public sealed class RewardedProgressiveLtvRewardDialogParams : BaseDialogParams<bool>
{
    public RewardedProgressiveLtvRewardDialogParams() => IsSystemDialog = true;

    public required int UsdPenniesRewarded { get; init; }

    /// <summary>0 after the last bar.</summary>
    public required int UsdPenniesNextReward { get; init; }
}
