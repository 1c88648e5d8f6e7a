/*
 * Wraps a payment's id and grants in a player command; running it passes both to RememberGift,
 * which stores cleaned clones and drops the oldest beyond 100.
 */
namespace Studio.Game;

/// <summary>Records everything that was granted for a payment.</summary>
public sealed partial class KeepFinalGiftCommand : ISimpleCommand
{
    public static PlayerCommand Create(string transactionId, IEnumerable<Grant> grants) => new()
    {
        KeepFinalGift = new() { Gift = new() { Id = transactionId, Grants = { grants } } },
    };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        player.RememberGift(Gift.Id, Gift.Grants);
        return PlayerCommandResult.OK();
    }
}
