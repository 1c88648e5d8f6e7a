/*
 * Hands the dialog one progress event, which must be set on creation, and marks it as a system
 * dialog.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="RewardedProgressiveLtvNotificationDialog"/>.</summary>
public sealed class RewardedProgressiveLtvNotificationDialogParams : BaseDialogParams<bool>
{
    public RewardedProgressiveLtvNotificationDialogParams() => IsSystemDialog = true;

    public required RewardedProgressiveLtvIncrementedModelEvent Data { get; init; }
}
