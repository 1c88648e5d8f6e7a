/*
 * Signals the end of a submission, without data; SubmitTurnViewEvent signals its start.
 */
using static Studio.Game.ViewEvent;

namespace Studio.Game;

/// <summary>Raised when a turn was submitted.</summary>
public sealed partial class SubmitTurnCompletedViewEvent : IViewEvent
{
    /// <summary>
    /// Must match the field set in Raise, since Subscribe registers callbacks under this value.
    /// </summary>
    public static ViewEventTypeOneofCase Case => ViewEventTypeOneofCase.TurnSubmittedComplete;

    public static void Raise() => ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { TurnSubmittedComplete = new() });
}
