using static Studio.Game.ViewEvent;

namespace Studio.Game;

/// <summary>A turn has been submitted.</summary>
public sealed partial class SubmitTurnCompletedViewEvent : IViewEvent
{
    public static ViewEventTypeOneofCase Case => ViewEventTypeOneofCase.TurnSubmittedComplete;

    public static void Raise() => ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { TurnSubmittedComplete = new() });
}
