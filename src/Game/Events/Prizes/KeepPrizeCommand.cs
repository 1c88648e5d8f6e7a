namespace Studio.Game;

/// <summary>Keeps a prize that the player has got until he has seen it.</summary>
public sealed partial class KeepPrizeCommand : ISimpleCommand, ICommandFinal
{
    public static PlayerCommand Create(PaidPrize paid) => new() { KeepPrize = new() { Paid = paid } };

    public static PlayerCommand CreateSeen(long eventId) => new() { KeepPrize = new() { Seen = eventId } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (Paid is not null)
        {
            player.UnseenPrizes.Add(Paid.Clone());
        }
        else if (player.UnseenPrizes.FirstOrDefault(prize => prize.EventId == Seen) is { } seen)
        {
            player.UnseenPrizes.Remove(seen);
        }

        return PlayerCommandResult.OK();
    }
}
