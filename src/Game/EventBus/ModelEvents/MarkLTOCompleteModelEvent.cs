/*
 * Queues an event that does not say which offer was completed; a listener that needs to know must
 * find out elsewhere.
 */
using static Studio.Game.ModelEvent;

namespace Studio.Game;

/// <summary>Raised when a limited-time offer was completed.</summary>
public sealed partial class MarkLTOCompleteModelEvent : IModelEvent
{
    public static ModelEventTypeOneofCase Case => ModelEventTypeOneofCase.MarkLtoCompleted;

    public static void Raise(Player player) =>
        player.RaiseEvent(new ModelEvent { MarkLtoCompleted = new() });
}
