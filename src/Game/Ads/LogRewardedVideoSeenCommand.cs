/*
 * Adds one to the player's history on each run. Without a history it counts nothing but still
 * returns OK, and the source doesn't affect the count.
 */
namespace Studio.Game;

/// <summary>Counts a rewarded video that the player started.</summary>
public sealed partial class LogRewardedVideoSeenCommand : ISimpleCommand
{
    public static PlayerCommand Create(string source) => new() { LogRewardedVideoSeen = new() { Source = source } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (player.PlayerHistory is { } history)
        {
            history.RvsSeen++;
        }

        return PlayerCommandResult.OK();
    }
}
