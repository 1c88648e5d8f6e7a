namespace Studio.Game;

/// <summary>Asks for the chest that an event has brought. The answer is whether the player has seen it.</summary>
public sealed class EventChestOverlayDialogParameters : BaseDialogParams<bool>
{
    public required PaidPrize Prize { get; init; }
}
