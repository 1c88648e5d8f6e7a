using static Studio.Game.ModelEvent;

namespace Studio.Game;

/// <summary>Raised when the player made progress in an achievement.</summary>
public sealed partial class AchievementScoredModelEvent : IModelEvent
{
    public static ModelEventTypeOneofCase Case => ModelEventTypeOneofCase.AchievementScored;

    public static void Raise(Player player, int entityTemplateId) =>
        player.RaiseEvent(new ModelEvent { AchievementScored = new() { EntityTemplateId = entityTemplateId } });
}
