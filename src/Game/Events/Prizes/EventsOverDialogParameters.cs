namespace Studio.Game;

/// <summary>Parameters of <see cref="EventsOverDialog"/>. The result is whether the player has seen it.</summary>
public sealed class EventsOverDialogParameters : BaseDialogParams<bool>
{
    /// <summary>The ended events, latest first.</summary>
    public required IReadOnlyList<PaidPrize> Ended { get; init; }
}
