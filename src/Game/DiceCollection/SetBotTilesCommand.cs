using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>Gives the bots their dice tiles for a while.</summary>
public sealed partial class SetBotTilesCommand : IPlayerCommand
{
    public static PlayerCommand Create(Dictionary<long, BotTileLevel> botTiles)
    {
        var command = new SetBotTilesCommand();
        command.BotTiles.Add(botTiles);
        return new() { SetBotTiles = command };
    }

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        var state = player.BotTilesState ??= new();
        state.BotTiles.Clear();
        state.BotTiles.Add(BotTiles);
        state.Expiry = Timestamp.FromDateTime(containingCommand.CommandTime.AddSeconds(player.Tuning.BotTileRefreshSeconds));
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
