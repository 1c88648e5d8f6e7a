/*
 * Queues an event that holds the resource's id twice: as the subject, for listeners to that
 * resource, and in the message, for listeners to the whole type. The amount is the change.
 */
using static Studio.Game.ModelEvent;

namespace Studio.Game;

/// <summary>Raised when the player's amount of a resource was set.</summary>
public sealed partial class ResourceChangedModelEvent : ISubjectModelEvent
{
    public static ModelEventTypeOneofCase Case => ModelEventTypeOneofCase.ResourceChanged;

    public static void Raise(Player player, string entityTemplateId, int amountChange) =>
        player.RaiseEvent(new ModelEvent
        {
            Subject = entityTemplateId,
            ResourceChanged = new() { ResourceChanged = entityTemplateId, AmountChanged = amountChange },
        });
}
