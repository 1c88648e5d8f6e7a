/*
 * Passes the selected dice to subscribers as a list of numbers.
 */
using static Studio.Game.ViewEvent;

namespace Studio.Game;

/// <summary>Raised when the player selected dice.</summary>
public sealed partial class SelectedDiceViewEvent : IViewEvent
{
    public static ViewEventTypeOneofCase Case => ViewEventTypeOneofCase.SelectedDice;

    /// <summary>
    /// The nested initializer adds each number to the message's own list, so dice is enumerated
    /// here.
    /// </summary>
    public static void Raise(IEnumerable<int> dice) => ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { SelectedDice = new() { Dice = { dice } } });
}
