namespace Studio.Game;

/// <summary>Asks to tell how several events have ended. The answer is whether the player has seen it.</summary>
public sealed class EventsOverDialogParameters : BaseDialogParams<bool>
{
    /// <summary>The last one first.</summary>
    public required IReadOnlyList<PaidPrize> Ended { get; init; }
}
