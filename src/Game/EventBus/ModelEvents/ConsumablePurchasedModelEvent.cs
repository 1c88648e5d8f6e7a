/*
 * Queues an event that carries just the template id of the product, so a listener must look up
 * price or contents by that id.
 */
using static Studio.Game.ModelEvent;

namespace Studio.Game;

/// <summary>Raised when a purchased product was granted.</summary>
public sealed partial class ConsumablePurchasedModelEvent : IModelEvent
{
    public static ModelEventTypeOneofCase Case => ModelEventTypeOneofCase.ConsumablePurchased;

    public static void Raise(Player player, int entityTemplateId) =>
        player.RaiseEvent(new ModelEvent { ConsumablePurchased = new() { EntityTemplateId = entityTemplateId } });
}
