namespace Studio.Game;

/// <summary>Records that the player has met a boss, but not defeated them yet.</summary>
public sealed partial class DiscoveredDuelJourneyBossCommand : ISimpleCommand
{
    public static PlayerCommand Create(string bossId) => new() { DiscoveredDuelJourneyBoss = new() { BossId = bossId } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        player.DuelJourneyBossCounts.TryAdd(BossId, 0);
        return PlayerCommandResult.OK();
    }
}
