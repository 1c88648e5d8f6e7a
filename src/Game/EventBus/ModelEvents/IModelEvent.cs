using static Studio.Game.ModelEvent;

namespace Studio.Game;

/// <summary>A type of change in the player's record. Commands raise such events, and screens listen to them.</summary>
public interface IModelEvent
{
    static abstract ModelEventTypeOneofCase Case { get; }
}
