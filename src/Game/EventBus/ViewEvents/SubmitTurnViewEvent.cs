using static Studio.Game.ViewEvent;

namespace Studio.Game;

/// <summary>The player submits a turn.</summary>
public sealed partial class SubmitTurnViewEvent : IViewEvent
{
    public static ViewEventTypeOneofCase Case => ViewEventTypeOneofCase.TurnSubmitted;

    public static void Raise() => ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { TurnSubmitted = new() });
}
