using static Studio.Game.ModelEvent;

namespace Studio.Game;

/// <summary>Raised when a level track passed one or more thresholds.</summary>
public sealed partial class LevelUpModelEvent : ISubjectModelEvent
{
    public static ModelEventTypeOneofCase Case => ModelEventTypeOneofCase.LevelUp;

    public static void Raise(Player player, int levelUpConfigEtid) =>
        player.RaiseEvent(new ModelEvent { LevelUp = new() { LevelConfigEtid = levelUpConfigEtid } });
}
