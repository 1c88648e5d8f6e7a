/*
 * Writes one entry of the player's EngagementModValues map under the given id; an earlier value
 * for that id is overwritten, and the entry stays until one of the two clearing commands removes
 * it.
 */
namespace Studio.Game;

/// <summary>Stores the multiplier of an engagement value.</summary>
public sealed partial class SetEngagementModValueCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<SetEngagementModValueCommand>();

    public static PlayerCommand Create(string valueId, float value) =>
        new() { SetEngagementModValue = new() { Id = valueId, Value = value } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing SetEngagementModValue command.");
        player.EngagementModValues[Id] = Value;
        return PlayerCommandResult.OK();
    }
}
