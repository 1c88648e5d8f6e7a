namespace Studio.Game;

/// <summary>The player has met a boss, and not beaten it yet.</summary>
public sealed partial class DiscoveredDuelJourneyBossCommand : IPlayerCommand
{
    public static PlayerCommand Create(string bossId) => new() { DiscoveredDuelJourneyBoss = new() { BossId = bossId } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        player.DuelJourneyBossCounts.TryAdd(BossId, 0);
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
