/*
 * Splits the count by format: Run raises one of two player counters, chosen by the flag from
 * Create, and OnVideoReady enqueues the command after a high-CPM load.
 */
namespace Studio.Game;

/// <summary>Counts a loaded high-CPM advert.</summary>
public sealed partial class LogHighCPMCommand : ISimpleCommand
{
    public static PlayerCommand Create(bool isRewardedVideo) => new() { LogHighCpm = new() { IsRv = isRewardedVideo } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (IsRv)
        {
            player.HighCpmRvLoadCount++;
        }
        else
        {
            player.HighCpmIttLoadCount++;
        }

        return PlayerCommandResult.OK();
    }
}
