namespace Studio.Game;

/// <summary>Forgets what the player has been told of the bars that turns fill.</summary>
public sealed partial class RewardedIncrementProgressiveLtvCommand : ISimpleCommand
{
    /// <param name="told">How much of what waits was told, from the first on.</param>
    public static PlayerCommand Create(int told) => new() { RewardedIncrementProgressiveLtv = new() { ToldEvents = told } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        var events = player.RewardedProgressiveQueuedEvents;
        for (int left = ClearStoredEvents ? events.Count : Math.Min(ToldEvents, events.Count); left > 0; left--)
        {
            events.RemoveAt(0);
        }

        return PlayerCommandResult.OK();
    }
}
