namespace Studio.Game;

/// <summary>Counts a video that the player began for a reward.</summary>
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
