/*
 * Tells subscribers that a swap has begun, but not which dice it involves, as the message is
 * raised empty.
 */
using static Studio.Game.ViewEvent;

namespace Studio.Game;

/// <summary>Raised when the player starts swapping dice.</summary>
public sealed partial class SwappedDiceViewEvent : IViewEvent
{
    public static ViewEventTypeOneofCase Case => ViewEventTypeOneofCase.SwappedDice;

    public static void Raise() => ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { SwappedDice = new() });
}
