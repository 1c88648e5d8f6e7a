/*
 * Draws everything in an item's cell except its price. Render calls ShowTexts and ShowBadges after
 * it has set ViewItem and IAPEntityTemplate, which all these methods read, and then ShowIcon if
 * the layout has a picture. A product's grants take precedence over the item's own contents.
 */
using Studio.Engine;

namespace Studio.Game;

// The texts, badges and picture of an item.
public partial class ShopItemViewBase
{
    private void ShowTexts()
    {
        // Item.Contents is used only if the product or its grants are null. An empty list of
        // grants doesn't fall back to it.
        var goods = ServiceLocator.Grants.GetRequirementPassingGrants(IAPEntityTemplate?.Components.Iap?.Grants ?? Item.Contents);
        // The description uses the first resource and the bundle label the last. With resource
        // grants of 50 and 200, amount is 50 and the label shows 200.
        int? amount = goods.Find(grant => grant.GrantType == GrantType.ResourceGrant)?.GrantAmount;
        IAPBundleAmount.SafeSetActive(IAPEntityTemplate is not null);
        IAPBundleLabel.SafeSetText(goods.FindLast(grant => grant.GrantType == GrantType.ResourceGrant) is { } last ? StringUtils.FormatNumber(last.GrantAmount) : "");
        ItemName.SafeSetText(GetName());
        // The item's own description is used only without a product. Otherwise an amount of 50
        // gives "x" and the formatted number, and a null amount gives an empty text, because null
        // >= 1 is false.
        ItemDesc.SafeSetText(Item.ItemDesc is { } text && IAPEntityTemplate is null ? Loc.alize(text) : amount >= 1 ? "x" + StringUtils.FormatNumber(amount.Value) : "");
        // Stays null if the player can't use ad-free time, which hides the label even when the
        // bundle contains such a grant.
        var adFree = !GameState.Player.CanUseAdFreeTime ? null : goods.FindLast(grant => grant.GrantType == GrantType.ExtendAdFreeGrant);
        AdFreeTimeLabel.SafeSetActive(adFree is not null);
        AdFreeTimeLabel.SafeSetText(adFree is null ? "" : AdFreeTime.InWords(adFree.GrantAmount));
    }

    /// <summary>Returns the item's own name, or else that of its product or of the last resource in it.</summary>
    private string GetName() =>
        Item.ItemName is { } name ? Loc.alize(name)
        : IAPEntityTemplate is { } product ? Loc.GetFriendlyName(product, 1)
        : Item.Contents.LastOrDefault(grant => grant.GrantType == GrantType.ResourceGrant) is { } resource
            && GameState.Player.GetEntityTemplateById(resource.GrantSubjectId) is { } et ? Loc.GetFriendlyName(et, resource.GrantAmount)
        : "";

    private void ShowBadges()
    {
        // An item without a product counts as being all of use, because null differs from false.
        // Only an explicit false hides the percent-off and value badges.
        bool isAllOfUse = IAPEntityTemplate?.Components.Iap?.IsAllOfUse != false;
        MostPopularBadge.SafeSetActive(Item.IsMostPopular);
        BestValueBadge?.SafeSetActive(Item.IsBestValue);
        PercentOffBadge.SafeSetActive(Item.IsPercentOff && isAllOfUse);
        PercentOffLabel.SafeSetText(LocalizationSheet.Shop, "shop_percent_off", "percent", StringUtils.FormatNumber(Item.PercentOff));
        BonusPercentageBadge.SafeSetActive(Item.BonusPercentage >= 1);
        BonusPercentageLabel.SafeSetText(LocalizationSheet.Shop, "shop_bonus_percentage", "percentage", StringUtils.FormatNumber(Item.BonusPercentage));
        BonusValueBadge.SafeSetActive(Item.ValueMultiplier >= 1 && isAllOfUse);
        BonusValueLabel.SafeSetText(LocalizationSheet.Shop, "shop_bonus_value", "multiplier", StringUtils.FormatNumber(Item.ValueMultiplier));
    }

    /// <summary>Shows the item's own picture, or else that of its product or of the first resource in it.</summary>
    private void ShowIcon(Picture picture)
    {
        // The fallback below looks at the grants without the requirement check of ShowTexts. If
        // there is no resource among them either, the picture isn't touched.
        if ((Item.Presentation?.Icon ?? IAPEntityTemplate?.Components.Asset?.Icon) is { } icon)
        {
            picture.SafeSetIcon(icon).WrapErrors();
        }
        else if ((IAPEntityTemplate?.Components.Iap?.Grants ?? Item.Contents).FirstOrDefault(grant => grant.GrantType == GrantType.ResourceGrant) is { } first)
        {
            picture.SafeSetIcon(first.GrantSubjectId).WrapErrors();
        }
    }
}
