/*
 * Raises a ViewEvent that carries the screen's id, which callbacks subscribed through Case can
 * read to tell screens apart.
 */
using static Studio.Game.ViewEvent;

namespace Studio.Game;

/// <summary>Raised when a screen was shown.</summary>
public sealed partial class ScreenShownViewEvent : IViewEvent
{
    public static ViewEventTypeOneofCase Case => ViewEventTypeOneofCase.ScreenShown;

    public static void Raise(string screenId) => ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { ScreenShown = new() { ScreenId = screenId } });
}
