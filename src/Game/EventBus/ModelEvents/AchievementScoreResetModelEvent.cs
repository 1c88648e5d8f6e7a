using static Studio.Game.ModelEvent;

namespace Studio.Game;

/// <summary>Raised when an achievement's score was reset to its last tier.</summary>
public sealed partial class AchievementScoreResetModelEvent : IModelEvent
{
    public static ModelEventTypeOneofCase Case => ModelEventTypeOneofCase.AchievementScoreReset;

    public static void Raise(Player player, int achievementEtid) =>
        player.RaiseEvent(new ModelEvent { AchievementScoreReset = new() { AchievementEtid = achievementEtid } });
}
