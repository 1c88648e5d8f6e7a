using static Studio.Game.ViewEvent;

namespace Studio.Game;

/// <summary>A type of event in the user interface that others can subscribe to.</summary>
public interface IViewEvent
{
    static abstract ViewEventTypeOneofCase Case { get; }
}
