/*
 * Writes a single entry of the player's ForeignGameState map and leaves the other keys alone,
 * unlike SetForeignGameStateCommand, which replaces them all.
 */
namespace Studio.Game;

/// <summary>Sets a custom string stored in the player record.</summary>
public sealed partial class SetForeignGameStateKeyCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<SetForeignGameStateKeyCommand>();

    public static PlayerCommand Create(string key, string value) =>
        new() { SetForeignGameStateKey = new() { Key = key, Value = value } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info($"Processing foreign game state key command {Key} : {Value}");
        // The container can still be null, so it is created before its map is used.
        player.ForeignGameState ??= new();
        player.ForeignGameState.Map[Key] = Value;
        return PlayerCommandResult.OK();
    }
}
