namespace Studio.Game;

/// <summary>The player has seen the tiles: their tab has no badge for a while.</summary>
public sealed partial class ClearTilesBadgeCommand : IPlayerCommand
{
    public const string Timer = "clear_tiles_badge";

    public static PlayerCommand Create() => new() { ClearTilesBadge = new() };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        player.CosmeticsState?.BadgesActive.Clear();
        player.ClientTimers[Timer] = new DateTimeOffset(containingCommand.CommandTime).ToUnixTimeSeconds();
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
