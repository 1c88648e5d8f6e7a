namespace Studio.Game;

/// <summary>One of the things in an offer of several was bought.</summary>
public sealed partial class MarkLTOEtidPurchasedCommand : IPlayerCommand
{
    public static PlayerCommand Create(int ltoEtid, int purchasedPackageEtid) => new()
    {
        MarkLtoEtidPurchased = new() { LtoEntityTemplateId = ltoEtid, PurchasedEntityTemplateId = purchasedPackageEtid },
    };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context) =>
        Task.FromResult(player.ChangeLto(LtoEntityTemplateId, et =>
        {
            var purchased = player.GetOrAddLtoState(et.EntityTemplateId).PurchasedEtids;
            if (!purchased.Contains(PurchasedEntityTemplateId))
            {
                purchased.Add(PurchasedEntityTemplateId);
            }
        }));
}
