namespace Studio.Game;

/// <summary>Puts the player past the first matches.</summary>
public sealed partial class SkipFtueGamesCommand : IPlayerCommand
{
    public static PlayerCommand Create() => new() { SkipFtueGames = new() };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        player.FtueMatchesPlayed += 2;
        player.TurnsCompleted += 10;
        var stats = player.PlayerStats ??= new();
        stats.GamesStarted = Math.Max(stats.GamesStarted, 2);
        stats.GamesPlayed = Math.Max(stats.GamesPlayed, 2);
        stats.GamesWon = Math.Max(stats.GamesWon, 2);
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
