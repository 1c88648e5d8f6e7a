using static Studio.Game.ModelEvent;

namespace Studio.Game;

/// <summary>Raised when the rewards of a whole group of achievements were granted.</summary>
public sealed partial class AchievementGroupRewardClaimedModelEvent : IModelEvent
{
    public static ModelEventTypeOneofCase Case => ModelEventTypeOneofCase.AchievementGroupClaimed;

    public static void Raise(Player player, int entityTemplateId, IEnumerable<Grant> rewards) =>
        player.RaiseEvent(new ModelEvent
        {
            AchievementGroupClaimed = new() { EntityTemplateId = entityTemplateId, Rewards = { rewards } },
        });
}
