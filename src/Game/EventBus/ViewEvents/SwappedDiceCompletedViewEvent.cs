/*
 * Signals the end of a dice swap, without data; SwappedDiceViewEvent signals its start.
 */
using static Studio.Game.ViewEvent;

namespace Studio.Game;

/// <summary>Raised when dice were swapped.</summary>
public sealed partial class SwappedDiceCompletedViewEvent : IViewEvent
{
    public static ViewEventTypeOneofCase Case => ViewEventTypeOneofCase.SwappedDiceCompleted;

    /// <summary>
    /// Assigning the empty message is what selects the oneof case.
    /// </summary>
    public static void Raise() => ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { SwappedDiceCompleted = new() });
}
