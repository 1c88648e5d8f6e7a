namespace Studio.Game;

// The bank is bought open.
public sealed partial class PiggyBankManager
{
    private const string Source = "piggy_bank";

    /// <summary>
    /// Buys what the bank holds. Gives what the player has got, while the next bank stands there already; null when nothing was paid by now.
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
    /// What hangs on the payment for a bank: it is empty, and the next one stands there. What it has swallowed while the payment was on its way
    /// moves over.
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
