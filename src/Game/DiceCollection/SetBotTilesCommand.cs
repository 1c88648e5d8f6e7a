/*
 * Replaces the stored bot tiles as a whole and gives them a new expiry, counted from the time of
 * the run.
 */
using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>Stores the dice tiles of the bots, which they keep for a while.</summary>
public sealed partial class SetBotTilesCommand : ISimpleCommand
{
    public static PlayerCommand Create(Dictionary<long, BotTileLevel> botTiles)
    {
        var command = new SetBotTilesCommand();
        command.BotTiles.Add(botTiles);
        return new() { SetBotTiles = command };
    }

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        var state = player.BotTilesState ??= new();
        state.BotTiles.Clear();
        state.BotTiles.Add(BotTiles);
        // FromDateTime throws unless the time is UTC, so callers must pass now as UTC.
        state.Expiry = Timestamp.FromDateTime(now.AddSeconds(player.Tuning.BotTileRefreshSeconds));
        return PlayerCommandResult.OK();
    }
}
