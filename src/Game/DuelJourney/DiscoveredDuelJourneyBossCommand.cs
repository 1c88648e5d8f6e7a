namespace Studio.Game;

/// <summary>The player has met a boss, and not beaten it yet.</summary>
public sealed partial class DiscoveredDuelJourneyBossCommand : ISimpleCommand
{
    public static PlayerCommand Create(string bossId) => new() { DiscoveredDuelJourneyBoss = new() { BossId = bossId } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        player.DuelJourneyBossCounts.TryAdd(BossId, 0);
        return PlayerCommandResult.OK();
    }
}
