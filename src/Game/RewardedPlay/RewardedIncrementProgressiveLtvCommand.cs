namespace Studio.Game;

/// <summary>Removes the queued progress events that have been shown to the player.</summary>
public sealed partial class RewardedIncrementProgressiveLtvCommand : ISimpleCommand
{
    /// <param name="told">The number of events that were shown, starting with the oldest.</param>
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
