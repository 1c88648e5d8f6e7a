/*
 * Queues an event without an offer id, so listeners learn that an offer started but not which one.
 */
using static Studio.Game.ModelEvent;

namespace Studio.Game;

/// <summary>Raised when a limited-time offer has started.</summary>
public sealed partial class StartLTOModelEvent : IModelEvent
{
    public static ModelEventTypeOneofCase Case => ModelEventTypeOneofCase.StartLto;

    public static void Raise(Player player) =>
        player.RaiseEvent(new ModelEvent { StartLto = new() });
}
