using static Studio.Game.ViewEvent;

namespace Studio.Game;

/// <summary>A kind of thing that happens in the interface and that others can listen to by its record's name.</summary>
public interface IViewEvent
{
    static abstract ViewEventTypeOneofCase Case { get; }
}
