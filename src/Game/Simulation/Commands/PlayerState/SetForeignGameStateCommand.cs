/*
 * Swaps the content of the player's ForeignGameState map for the entries carried by the command,
 * so an empty dictionary leaves no custom strings at all.
 */
namespace Studio.Game;

/// <summary>Replaces all custom strings stored in the player record.</summary>
public sealed partial class SetForeignGameStateCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<SetForeignGameStateCommand>();

    public static PlayerCommand Create(IDictionary<string, string> values) =>
        new() { SetForeignGameState = new() { Map = { values } } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Processing foreign game state command");
        player.ForeignGameState ??= new();
        // Without this, keys that the new map lacks would survive.
        player.ForeignGameState.Map.Clear();
        player.ForeignGameState.Map.Add(Map);
        return PlayerCommandResult.OK();
    }
}
