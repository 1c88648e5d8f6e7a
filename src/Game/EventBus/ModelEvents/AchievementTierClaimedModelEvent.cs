/*
 * Builds an event from the achievement's template id and the grants, which are added to the
 * message's own list, and queues it on the player until the command batch has run.
 */
using static Studio.Game.ModelEvent;

namespace Studio.Game;

/// <summary>Raised when the rewards of an achievement's tier were granted.</summary>
public sealed partial class AchievementTierClaimedModelEvent : IModelEvent
{
    public static ModelEventTypeOneofCase Case => ModelEventTypeOneofCase.AchievementTierClaimed;

    public static void Raise(Player player, int entityTemplateId, IEnumerable<Grant> rewards) =>
        player.RaiseEvent(new ModelEvent
        {
            AchievementTierClaimed = new() { EntityTemplateId = entityTemplateId, Rewards = { rewards } },
        });
}
