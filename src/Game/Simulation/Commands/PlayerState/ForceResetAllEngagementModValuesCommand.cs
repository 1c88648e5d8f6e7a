/*
 * Empties the player's whole EngagementModValues map in one step, where
 * ClearEngagementModValueCommand removes a single id; Run needs no input from the record and
 * succeeds even if the map is already empty.
 */
namespace Studio.Game;

/// <summary>Deletes the stored multipliers of all engagement values.</summary>
public sealed partial class ForceResetAllEngagementModValuesCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<ForceResetAllEngagementModValuesCommand>();

    public static PlayerCommand Create() => new() { ForceResetAllEngagementModValues = new() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing ForceResetAllEngagementModValues command.");
        player.EngagementModValues.Clear();
        return PlayerCommandResult.OK();
    }
}
