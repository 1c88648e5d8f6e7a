namespace Studio.Game;

/// <summary>Grants the contents of a product that was paid for in the store.</summary>
public sealed partial class ApplyTrustedPurchaseCommand : ISimpleCommand, ICommandUrgent, ICommandServerOnly
{
    private static readonly Logger _log = Logger.For<ApplyTrustedPurchaseCommand>();

    /// <param name="logGrants">True to report the grants as purchased in analytics.</param>
    /// <param name="overrideGrants">Additional grants.</param>
    /// <param name="transactionId">The id of the payment, which is only granted once. Empty if there is none.</param>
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
            _log.Info($"{TransactionId} was already granted");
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
