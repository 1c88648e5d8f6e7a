/*
 * Fills piggy banks match by match until they can be bought, and compares contents and capacity
 * with the price in gems. Four purchases in a row show that the tiers go round. A second test
 * compares the tickets per cent of the Skip-It packs.
 */
namespace Studio.Game.Tests;

// Checks the contents of piggy banks and the price of Skip-Its.
public sealed partial class BalanceTest
{
    [Fact]
    public async Task A_piggy_bank_can_be_bought_after_30_to_50_matches_and_is_worth_more_than_its_price()
    {
        ServiceLocator.SimulationManager.PersistenceEnabled = false;
        var banks = ServiceLocator.PiggyBank;
        double last = 0;
        for (int tier = 1; tier <= 4; tier++)
        {
            int matches = 0;
            for (; !banks.CanPurchase; matches++)
            {
                await banks.Fill(0);
            }

            double price = ET.Get(banks.GetComponent()!.IapEtid)!.Components.Iap.MsrpPennies * GemsPerPenny;
            // The tiers run 1, 2, 3 and then 1 again, which is why the fourth bank needn't cost
            // more than the third.
            Assert.Equal((tier - 1) % 3 + 1, banks.GetTier());
            Assert.InRange(matches, 30, 50);
            Assert.InRange(banks.Content / price, 1.2, 1.4);
            Assert.InRange(banks.GetComponent()!.FillAmount / price, 1.8, 2);
            Assert.True(tier == 4 || price > last);
            last = price;
            // Without the purchase the bank would remain purchasable, and the next round would
            // count 0 matches.
            await PlayerCommand.EnqueueTogether([.. PiggyBankManager.GetPurchaseCommands(new() { PiggyBank = banks.GetState() })]);
        }
    }

    [Fact]
    public void Larger_skip_ticket_packs_cost_less_per_ticket_and_the_offer_halves_the_price()
    {
        double[] rates = [.. new[] { KnownETs.IapSkipIts01, KnownETs.IapSkipIts02, KnownETs.IapSkipIts03, KnownETs.IapSkipItsOffer }
            .Select(pack => ET.Get(pack)!.Components.Iap).Select(pack => (double)pack.Grants.Single().GrantAmount / pack.MsrpPennies)];
        Assert.True(rates[0] < rates[1] && rates[1] < rates[2]);
        Assert.Equal(rates[0] * 2, rates[3]);
        Assert.Equal(2, _game.Have(KnownETs.ResourceSkipIts));
    }
}
