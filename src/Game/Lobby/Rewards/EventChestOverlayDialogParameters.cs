namespace Studio.Game;

/// <summary>Parameters of <see cref="EventChestOverlayDialog"/>. The result is true once the player has seen the prize.</summary>
public sealed class EventChestOverlayDialogParameters : BaseDialogParams<bool>
{
    public required PaidPrize Prize { get; init; }
}
