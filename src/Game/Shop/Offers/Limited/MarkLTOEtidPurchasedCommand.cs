/*
 * Adds a bought product to the offer's PurchasedEtids, from which MultiOfferLTODialog tells what
 * can still be bought. StartLTOCommand clears the list for a new run.
 */
namespace Studio.Game;

/// <summary>Records the purchase of one product of a limited-time offer that has several.</summary>
public sealed partial class MarkLTOEtidPurchasedCommand : ISimpleCommand
{
    public static PlayerCommand Create(int ltoEtid, int purchasedPackageEtid) => new()
    {
        MarkLtoEtidPurchased = new() { LtoEntityTemplateId = ltoEtid, PurchasedEntityTemplateId = purchasedPackageEtid },
    };

    public PlayerCommandResult Run(Player player, DateTime now) =>
        player.ChangeLto(LtoEntityTemplateId, et =>
        {
            var purchased = player.GetOrAddLtoState(et.EntityTemplateId).PurchasedEtids;
            // Recording the same product twice leaves a single entry.
            if (!purchased.Contains(PurchasedEntityTemplateId))
            {
                purchased.Add(PurchasedEntityTemplateId);
            }
        });
}
