namespace Studio.Game;

/// <summary>Removes the badge from the tiles' tab for a while, after the player has looked at it.</summary>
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
