namespace Studio.Game;

/// <summary>Tells that turns have filled a part of the bar.</summary>
public sealed class RewardedProgressiveLtvNotificationDialogParams : BaseDialogParams<bool>
{
    public RewardedProgressiveLtvNotificationDialogParams() => IsSystemDialog = true;

    public required RewardedProgressiveLtvIncrementedModelEvent Data { get; init; }
}
