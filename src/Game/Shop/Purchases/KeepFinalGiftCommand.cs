namespace Studio.Game;

/// <summary>Remembers what a payment has given, with all that hung on it.</summary>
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
