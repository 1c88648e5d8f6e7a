/*
 * Queues an event without details. The empty message still has to be set, because it determines
 * the case by which listeners are found.
 */
using static Studio.Game.ModelEvent;

namespace Studio.Game;

/// <summary>Raised when achievements of a group became active.</summary>
public sealed partial class GroupAchievementActivatedModelEvent : IModelEvent
{
    public static ModelEventTypeOneofCase Case => ModelEventTypeOneofCase.GroupAchievementActivated;

    public static void Raise(Player player) =>
        player.RaiseEvent(new ModelEvent { GroupAchievementActivated = new() });
}
