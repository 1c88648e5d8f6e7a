/*
 * Queues an event with the boss's id, its name and whether it was beaten in hard mode, so that
 * listeners can show the result without looking up the boss.
 */
using static Studio.Game.ModelEvent;

namespace Studio.Game;

/// <summary>Raised when a boss of the duel journey was beaten.</summary>
public sealed partial class DuelJourneyBossDefeatedModelEvent : ISubjectModelEvent
{
    public static ModelEventTypeOneofCase Case => ModelEventTypeOneofCase.DuelJourneyBossDefeated;

    public static void Raise(Player player, string bossId, bool isHardMode, string bossName) =>
        player.RaiseEvent(new ModelEvent
        {
            DuelJourneyBossDefeated = new() { BossId = bossId, HardMode = isHardMode, BossName = bossName },
        });
}
