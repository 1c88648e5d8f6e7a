using static Studio.Game.ModelEvent;

namespace Studio.Game;

/// <summary>Raised when a group of achievements has no active ones any more.</summary>
public sealed partial class GroupAchievementClearedModelEvent : IModelEvent
{
    public static ModelEventTypeOneofCase Case => ModelEventTypeOneofCase.GroupAchievementCleared;

    public static void Raise(Player player) =>
        player.RaiseEvent(new ModelEvent { GroupAchievementCleared = new() });
}
