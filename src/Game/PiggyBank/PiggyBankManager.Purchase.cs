namespace Studio.Game;

// Buying the contents of the piggy bank.
public sealed partial class PiggyBankManager
{
    private const string Source = "piggy_bank";

    /// <summary>
    /// Buys the contents of the piggy bank. Returns the received grants, or null if nothing was paid yet. The next bank is then already active.
    /// </summary>
    public async Task<IReadOnlyList<Grant>?> Purchase()
    {
        if (!CanPurchase)
        {
            return null;
        }

        var bank = GetComponent()!;
        var result = await ServiceLocator.Purchases.Buy(new StoreOrder(bank.IapEtid, Source)
        {
            ExtraGrants = [Grant.OfResource(bank.ResourceEtid, Content)],
            Order = new PurchaseOrder { PiggyBank = GetState()!.Clone() },
        });
        return result is null ? null : [.. result.Grants ?? []];
    }

    /// <summary>
    /// Returns the commands to run when a bank has been paid for. They empty the bank and activate the next one. Gems added while the payment was
    /// pending are moved to the new bank.
    /// </summary>
    public static IEnumerable<PlayerCommand> GetPurchaseCommands(PurchaseOrder order)
    {
        if (order.PiggyBank is not { } bought || GameState.Player.PiggyBankState is not { } state || state.Etid != bought.Etid)
        {
            yield break;
        }

        yield return SetCounterCommand.Create(PurchaseCounter, (GameState.Player.GetCounterValue(PurchaseCounter) + 1) % Tiers);
        yield return ResetPiggyBankCommand.Create();
        int most = ET.Get(state.Etid)?.Components?.PiggyBank?.FillAmount ?? 0;
        int since = Math.Min(state.Amount, most) - Math.Min(bought.Amount, most);
        if (since > 0)
        {
            yield return FillPiggyBankCommand.Create(since);
        }
    }
}
