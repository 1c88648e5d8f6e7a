using static Studio.Game.ViewEvent;

namespace Studio.Game;

/// <summary>Raised when the player starts submitting a turn.</summary>
public sealed partial class SubmitTurnViewEvent : IViewEvent
{
    public static ViewEventTypeOneofCase Case => ViewEventTypeOneofCase.TurnSubmitted;

    public static void Raise() => ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { TurnSubmitted = new() });
}
