using static Studio.Game.ModelEvent;

namespace Studio.Game;

/// <summary>A kind of change in the player's record that commands raise and screens listen to.</summary>
public interface IModelEvent
{
    static abstract ModelEventTypeOneofCase Case { get; }
}
