namespace Studio.Game;

/// <summary>Counts a bot match that the match service has made.</summary>
public sealed partial class RecordBotMatchCreatedCommand : IPlayerCommand
{
    public static PlayerCommand Create() => new() { RecordBotMatchCreated = new() };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        player.BotMatchCreateCount++;
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
