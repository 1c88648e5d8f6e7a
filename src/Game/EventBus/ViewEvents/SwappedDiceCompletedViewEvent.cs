using static Studio.Game.ViewEvent;

namespace Studio.Game;

/// <summary>Dice have been swapped.</summary>
public sealed partial class SwappedDiceCompletedViewEvent : IViewEvent
{
    public static ViewEventTypeOneofCase Case => ViewEventTypeOneofCase.SwappedDiceCompleted;

    public static void Raise() => ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { SwappedDiceCompleted = new() });
}
