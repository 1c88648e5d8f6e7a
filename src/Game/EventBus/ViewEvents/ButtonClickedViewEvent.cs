using static Studio.Game.ViewEvent;

namespace Studio.Game;

/// <summary>A button was clicked that has an id for events.</summary>
public sealed partial class ButtonClickedViewEvent : IViewEvent
{
    public static ViewEventTypeOneofCase Case => ViewEventTypeOneofCase.ButtonClicked;

    // Buttons can be clicked before the bus is there.
    public static void Raise(string buttonKey) => ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { ButtonClicked = new() { ButtonId = buttonKey } });
}
