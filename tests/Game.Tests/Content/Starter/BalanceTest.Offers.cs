/*
 * Compares the price of each discounted product with the cost of buying its contents separately.
 * The offers come from three sources and are reduced to pairs of product and saving, where whole
 * percentages are divided by 100 and RealDiscountPercentage is already a fraction. PriceOneByOne
 * supplies the price to compare with.
 */
namespace Studio.Game.Tests;

// Checks the discounts that offers claim.
public sealed partial class BalanceTest
{
    /// <summary>Prices end in 99 cents, but discounts are calculated from whole dollars.</summary>
    private const int PenniesOfRounding = 5;

    [Fact]
    public void Offers_save_at_least_the_advertised_percentage_over_separate_purchases()
    {
        var limited = _game.Content.GetEntityTemplatesByTag(EntityTag.Lto, includeAbstract: false).Select(et => et.Components.Lto).ToList();
        var forced = ET.Get(KnownETs.FeatureForcedOffers)!.Components.ForcedOffer.OffersDefinitions.SelectMany(group => group.Offers).Where(offer => offer.IapEtid > 0);
        (int Product, double Saving)[] offers =
        [
            .. limited.Where(offer => offer.LtoItems.Count == 0).Select(offer => (offer.IapEntityTemplateId, (double)offer.RealDiscountPercentage)),
            .. limited.SelectMany(offer => offer.LtoItems).Select(item => (item.IapEntityTemplateId, item.DiscountPercentOff / 100.0)),
            .. forced.Select(offer => (offer.IapEtid, offer.PercentOff / 100.0)),
        ];
        // Assert.All passes for an empty list, so this makes sure that there is something to
        // check.
        Assert.NotEmpty(offers);
        Assert.All(offers, offer =>
        {
            var product = ET.Get(offer.Product)!.Components.Iap;
            // If the contents cost 1998 separately and the saving is 0.5, the price may be up to
            // 1004.
            Assert.InRange(product.MsrpPennies, 0, ((1 - offer.Saving) * PriceOneByOne(product.Grants)) + PenniesOfRounding);
        });
    }

    /// <summary>Returns the price of the cheapest packs that contain as much.</summary>
    private static int PriceOneByOne(IList<Grant> goods)
    {
        int Have(int etid) => goods.Where(grant => grant.GrantType == GrantType.ResourceGrant && grant.GrantSubjectId == etid).Sum(grant => grant.GrantAmount);
        var packs = Enumerable.Range(1, 6).Select(i => ET.Get(ET.IdOf($"e_iap_gems_0{i}"))!.Components.Iap).ToList();
        int[] prices = new int[Have(KnownETs.Gems) + (GemsPerUndo * Have(KnownETs.ResourceUndoPowerUp)) + 1];
        for (int gems = 1; gems < prices.Length; gems++)
        {
            // Finds the lowest price for at least this many gems, built on the smaller amounts.
            // With packs of 10 for 99 and 25 for 199, 20 gems cost 198. Index 0 costs nothing and
            // also stands for a pack with more gems than needed.
            prices[gems] = packs.Min(pack => pack.MsrpPennies + prices[Math.Max(0, gems - pack.Grants[0].GrantAmount)]);
        }

        bool isAdFree = goods.Any(grant => grant.GrantType == GrantType.ExtendAdFreeGrant);
        return prices[^1] + (isAdFree ? ET.Get(NoAdsBundlePromptDialogVariant.NoAdsIap)!.Components.Iap.MsrpPennies : 0);
    }
}
