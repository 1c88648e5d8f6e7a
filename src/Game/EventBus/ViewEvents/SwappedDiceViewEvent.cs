using static Studio.Game.ViewEvent;

namespace Studio.Game;

/// <summary>The player begins to swap dice.</summary>
public sealed partial class SwappedDiceViewEvent : IViewEvent
{
    public static ViewEventTypeOneofCase Case => ViewEventTypeOneofCase.SwappedDice;

    public static void Raise() => ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { SwappedDice = new() });
}
