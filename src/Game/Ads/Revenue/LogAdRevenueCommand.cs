/*
 * Adds the price of one impression to the player's price history. Record enqueues the command
 * without waiting for it, and does nothing while there is no player. Run dates the sample with the
 * time it is given.
 */
namespace Studio.Game;

/// <summary>Records the price of an impression.</summary>
public sealed partial class LogAdRevenueCommand : ISimpleCommand
{
    public static void Record(string categoryName, float observedCPM, bool isHighCPM)
    {
        if (GameState.Player is not null)
        {
            Create(categoryName, observedCPM, isHighCPM).Enqueue().WrapErrors();
        }
    }

    public static PlayerCommand Create(string categoryName, float observedCPM, bool isHighCPM) =>
        new() { LogAdRevenue = new() { CategoryName = categoryName, ObservedCpm = observedCPM, IsHighCpm = isHighCPM } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        player.RecordAdRevenue(CategoryName, ObservedCpm, now, IsHighCpm);
        return PlayerCommandResult.OK();
    }
}
