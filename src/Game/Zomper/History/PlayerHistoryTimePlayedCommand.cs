namespace Studio.Game;

/// <summary>Adds to the time that the player has spent in matches.</summary>
public sealed partial class PlayerHistoryTimePlayedCommand : IPlayerCommand
{
    /// <param name="timePlayed">In seconds.</param>
    public static PlayerCommand Create(int timePlayed) => new() { PlayerHistoryTimePlayed = new() { SecondsPlayed = timePlayed } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        if (SecondsPlayed < 0)
        {
            return Task.FromResult(PlayerCommandResult.Error("invalid seconds played value"));
        }

        player.PlayerStats ??= new();
        player.PlayerStats.SecondsPlayed += SecondsPlayed;
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
