namespace Studio.Game;

/// <summary>The player has seen the tiles: their tab has no badge for a while.</summary>
public sealed partial class ClearTilesBadgeCommand : ISimpleCommand
{
    public const string Timer = "clear_tiles_badge";

    public static PlayerCommand Create() => new() { ClearTilesBadge = new() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        player.CosmeticsState?.BadgesActive.Clear();
        player.ClientTimers[Timer] = new DateTimeOffset(now).ToUnixTimeSeconds();
        return PlayerCommandResult.OK();
    }
}
