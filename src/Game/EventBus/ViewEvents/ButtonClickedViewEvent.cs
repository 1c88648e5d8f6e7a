using static Studio.Game.ViewEvent;

namespace Studio.Game;

/// <summary>Raised when a button with an event id was clicked.</summary>
public sealed partial class ButtonClickedViewEvent : IViewEvent
{
    public static ViewEventTypeOneofCase Case => ViewEventTypeOneofCase.ButtonClicked;

    // The bus is created on first use, so buttons can be clicked at any time.
    public static void Raise(string buttonKey) => ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { ButtonClicked = new() { ButtonId = buttonKey } });
}
