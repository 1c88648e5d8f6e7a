namespace Studio.Game;

/// <summary>Parameters of <see cref="RewardedProgressiveLtvRewardDialog"/>.</summary>
public sealed class RewardedProgressiveLtvRewardDialogParams : BaseDialogParams<bool>
{
    public RewardedProgressiveLtvRewardDialogParams() => IsSystemDialog = true;

    public required int UsdPenniesRewarded { get; init; }

    /// <summary>0 if there is no next bar.</summary>
    public required int UsdPenniesNextReward { get; init; }
}
