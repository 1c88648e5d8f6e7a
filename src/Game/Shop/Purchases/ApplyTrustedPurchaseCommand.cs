namespace Studio.Game;

/// <summary>Gives what a product holds after the store was paid for it.</summary>
public sealed partial class ApplyTrustedPurchaseCommand : ISimpleCommand, ICommandUrgent, ICommandServerOnly
{
    private static readonly Logger _log = Logger.For<ApplyTrustedPurchaseCommand>();

    /// <param name="logGrants">Statistics tell that the goods were bought.</param>
    /// <param name="overrideGrants">Given on top of the product's own.</param>
    /// <param name="transactionId">The payment, which is granted once; empty for what no store tells.</param>
    public static PlayerCommand Create(int entityTemplate, bool logGrants, IEnumerable<Grant>? overrideGrants, string transactionId = "") => new()
    {
        ApplyTrustedPurchaseCommand = new()
        {
            EntityTemplateId = entityTemplate,
            LogGrants = logGrants,
            OverrideGrants = { overrideGrants ?? [] },
            TransactionId = transactionId,
        },
    };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info($"Applying the purchase of {EntityTemplateId}");
        if (player.GetEntityTemplateById(EntityTemplateId) is not { } et)
        {
            return PlayerCommandResult.Error($"Failed to find a purchase to apply {EntityTemplateId}");
        }

        if (et.Components?.Iap is not { } iap)
        {
            return PlayerCommandResult.Error($"Provided ET had no IAP {EntityTemplateId}");
        }

        var result = PlayerCommandResult.OK();
        result.GenericGrantsCommandResult = new();
        if (TransactionId.Length > 0 && !player.RememberTransaction(TransactionId))
        {
            _log.Info($"{TransactionId} was granted before");
            return result;
        }

        var given = ServiceLocator.Grants.ProcessGrants(
            [.. iap.Grants, .. OverrideGrants], player, now, LogGrants ? new GrantContext(GrantContextType.IAP) : null!);
        player.TrackPurchase(et);
        ConsumablePurchasedModelEvent.Raise(player, EntityTemplateId);
        result.GenericGrantsCommandResult.Grants.Add(given.AllGrants);
        return result;
    }
}
