using static Studio.Game.ModelEvent;

namespace Studio.Game;

/// <summary>An achievement came nearer to its goal.</summary>
public sealed partial class AchievementScoredModelEvent : IModelEvent
{
    public static ModelEventTypeOneofCase Case => ModelEventTypeOneofCase.AchievementScored;

    public static void Raise(Player player, int entityTemplateId) =>
        player.RaiseEvent(new ModelEvent { AchievementScored = new() { EntityTemplateId = entityTemplateId } });
}
