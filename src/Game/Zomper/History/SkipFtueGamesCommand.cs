/*
 * Raises the player's match and turn counters together, as if two matches had been won.
 */
namespace Studio.Game;

/// <summary>Marks the first matches as played.</summary>
public sealed partial class SkipFtueGamesCommand : ISimpleCommand
{
    public static PlayerCommand Create() => new() { SkipFtueGames = new() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        player.FtueMatchesPlayed += 2;
        player.TurnsCompleted += 10;
        var stats = player.PlayerStats ??= new();
        // Keeps higher values: 0 becomes 2, but 5 stays 5. The two counters above grow with every
        // run.
        stats.GamesStarted = Math.Max(stats.GamesStarted, 2);
        stats.GamesPlayed = Math.Max(stats.GamesPlayed, 2);
        stats.GamesWon = Math.Max(stats.GamesWon, 2);
        return PlayerCommandResult.OK();
    }
}
