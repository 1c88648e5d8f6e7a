namespace Studio.Game;

/// <summary>Stores a granted prize until the player has seen it.</summary>
public sealed partial class KeepPrizeCommand : ISimpleCommand, ICommandFinal
{
    public static PlayerCommand Create(PaidPrize paid) => new() { KeepPrize = new() { Paid = paid } };

    /// <param name="eventId">The event that the prize is from.</param>
    /// <param name="endedOn">Distinguishes several prizes of the same event.</param>
    public static PlayerCommand CreateSeen(long eventId, long endedOn = 0) => new() { KeepPrize = new() { Seen = eventId, SeenEndedOn = endedOn } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (Paid is not null)
        {
            player.UnseenPrizes.Add(Paid.Clone());
        }
        else if (player.UnseenPrizes.Where(prize => prize.EventId == Seen).OrderByDescending(prize => prize.EndedOn == SeenEndedOn).FirstOrDefault() is { } seen)
        {
            player.UnseenPrizes.Remove(seen);
        }

        return PlayerCommandResult.OK();
    }
}
