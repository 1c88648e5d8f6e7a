/*
 * Turns one grant into the texts, icon and state of a row. Load resets the parts that not every
 * type sets, then picks a case by grant type, which fills the row itself or through one of the
 * Show methods. Its result steers PopulateShopBundleItemsFromGrants: after false the row stays
 * hidden and is tried again with the next grant. A layout may lack some labels and pictures, which
 * is why they are set through the Safe methods.
 */
namespace Studio.Game;

// Fills the row for each type of grant.
public sealed partial class ShopBundleSingleItem
{
    /// <summary>Fills the row. Returns false if it can't show this type of grant.</summary>
    public bool Load(Grant grant, bool includeX = false, bool includeAdFree = true, bool preferHeroIcon = false, string? notice = null)
    {
        Grant = grant;
        // A row can be loaded more than once, so traces of the last grant are cleared here.
        // Quantity and Image aren't, and keep their content unless a case sets them.
        ExpireTimeContainer.SafeSetActive(false);
        SpecialNoticeContainer.SafeSetActive(!string.IsNullOrEmpty(notice));
        SpecialNoticeText.SafeSetText(notice);
        TileImage.SafeSetActive(false);
        NameText.SafeSetText("");
        StateSwitch.SafeSetState("normal");
        // Either the caller or the row's layout can ask for the "x".
        bool hasX = includeX || IncludeXInQuantity;
        switch (grant.GrantType)
        {
            case GrantType.ResourceGrant:
                ShowResource(grant, hasX, preferHeroIcon);
                return true;
            case GrantType.RandomResourceGrant:
                Quantity.SafeSetText($"{StringUtils.FormatNumber(grant.MinAmount)}-{StringUtils.FormatNumber(grant.MaxAmount)}");
                ShowSubject(grant);
                return true;
            // Only a row with a matching entry in GrantHints accepts this type; other rows stay
            // free for a later grant.
            case GrantType.LootTableGrant:
                // Rows designed for this grant need no further content.
                return IsMeantFor(grant);
            // If includeAdFree is false, the guard sends this type to the default case, so it
            // takes up no row.
            case GrantType.ExtendAdFreeGrant when includeAdFree:
                ShowAdFreeTime(grant.GrantAmount);
                return true;
            case GrantType.ExpiringResourceGrant:
                ShowExpiring(grant, hasX);
                return true;
            case GrantType.DiscountedResourceGrant:
                ShowDiscount(grant);
                return true;
            case GrantType.TileStyleGrant:
                StateSwitch.SafeSetState("tile_style");
                TileImage.SafeSetActive(true);
                TileImage.SafeSetIcon(grant.GrantSubjectId).WrapErrors();
                string name = ET.Get(grant.GrantSubjectId) is { Components.TileStyle: { } tile } ? Loc.alize(tile.Name) : "";
                NameText.SafeSetText(name);
                Quantity.SafeSetText(NameText is null ? name : "");
                return true;
            case GrantType.AlbumCardPackGrant:
                // Card packs and mega rewards get the "x" whatever the caller or the layout asks
                // for.
                Quantity.SafeSetText(Amount(grant.GrantAmount, hasX: true));
                ShowSubject(grant);
                return true;
            case GrantType.MegaRewardGrant:
                Quantity.SafeSetText(Amount(grant.GrantAmount, hasX: true));
                Image.SafeSetIcon(grant.OverrideIcon).WrapErrors();
                return true;
            case GrantType.LeagueScoreGrant:
                // The number shown is worked out by Leagues with the booster included, so it can
                // differ from GrantAmount.
                int cups = ServiceLocator.Leagues.GetPointsOf(grant, includeBooster: true);
                Quantity.SafeSetText(Amount(cups, includeX));
                NameText.SafeSetText(Loc.alize(cups == 1 ? "league_cup" : "league_cup_plural"));
                Image.SafeSetIcon(RewardLineItem.LeagueCupIcon).WrapErrors();
                return true;
            default:
                return false;
        }
    }

    private void ShowResource(Grant grant, bool hasX, bool prefersHeroIcon)
    {
        Quantity.SafeSetText(Amount(grant.GrantAmount, hasX));
        NameText.SafeSetText(NameOf(grant));
        if (Image is null)
        {
            return;
        }

        // The grant's own icon wins over the hero icon, which wins over the subject's normal icon.
        var icon = grant.OverrideIcon is not null ? Image.SafeSetIcon(grant.OverrideIcon)
            : prefersHeroIcon ? ServiceLocator.UI.SetHeroIcon(Image, grant.GrantSubjectId)
            : Image.SafeSetIcon(grant.GrantSubjectId);
        icon.WrapErrors();
    }

    private void ShowAdFreeTime(int minutes)
    {
        Image.SafeSetIcon(RewardLineItem.AdFreeIcon).WrapErrors();
        NameText.SafeSetText(LocalizationSheet.General, "no_ads");
        // 1,440,000 minutes are exactly 1000 days and still show a duration; one minute more is
        // shown as unlimited.
        bool isForEver = AdFreeTime.IsForEver(minutes);
        // Layouts without a name label show "no ads" in place of the amount.
        Quantity.SafeSetText(isForEver ? AdFreeTime.InWords(minutes) : NameText is null ? Loc.alize("no_ads") : "");
        ExpireTimeContainer.SafeSetActive(!isForEver);
        // Short uses days only from 2 upwards, so 1440 minutes appear as 24 hours. For unlimited
        // time the text is set too, but its container is hidden.
        ExpireTimeText.SafeSetText(AdFreeTime.Short(minutes));
    }

    private void ShowExpiring(Grant grant, bool hasX)
    {
        StateSwitch.SafeSetState("expiring_resource");
        ExpireTimeContainer.SafeSetActive(true);
        var time = TimeSpan.FromSeconds(grant.ExpiringSeconds);
        // Whole hours, not wrapped at a day: 90,000 seconds give 25. 2700 seconds give 0, so the
        // long display shows 45 minutes instead.
        int hours = (int)time.TotalHours;
        ExpireTimeText.SafeSetText(
            !ExpireTimeLongDisplay ? StringUtils.FormatTime(time, 1)
            : hours < 1 ? $"{StringUtils.FormatNumber(time.Minutes)} {Loc.alize("minutes")}"
            : $"{StringUtils.FormatNumber(hours)} {Loc.alize(hours > 1 ? "hours" : "hour")}");
        ExpireQuantity.SafeSetText(Amount(grant.GrantAmount, hasX));
        Quantity.SafeSetText(Amount(grant.GrantAmount, hasX));
        ShowSubject(grant);
    }

    private void ShowDiscount(Grant grant)
    {
        StateSwitch.SafeSetState("expiring_discount");
        ExpireTimeContainer.SafeSetActive(true);
        // The division drops the remainder: 5400 seconds give 90 with a divisor of 60, but 1 with
        // 3600. A divisor of 0 counts as 60, which avoids dividing by zero.
        ExpireTimeText.SafeSetText(ExpireTimeLocSheet, ExpireTimeLocKey, "time", StringUtils.FormatNumber(grant.ExpiringSeconds / (ExpireTimeDivisor == 0 ? 60 : ExpireTimeDivisor)));
        // For discounts GrantAmount is a percentage, not a count.
        string discount = Loc.alize(LocalizationSheet.Shop, "shop_percent_off", "percent", StringUtils.FormatNumber(grant.GrantAmount));
        Quantity.SafeSetText(discount);
        ExpireQuantity.SafeSetText(discount);
        ShowSubject(grant);
    }

    private void ShowSubject(Grant grant)
    {
        NameText.SafeSetText(NameOf(grant));
        Image.SafeSetIcon(grant.GrantSubjectId).WrapErrors();
    }

    /// <summary>
    /// Gives an empty name if the player has no template for the subject.
    /// </summary>
    private static string NameOf(Grant grant) =>
        GameState.Player.GetEntityTemplateById(grant.GrantSubjectId) is { } subject ? Loc.GetFriendlyName(subject, grant.GrantAmount) : "";

    private static string Amount(int amount, bool hasX) => (hasX ? "x" : "") + StringUtils.FormatNumber(amount);
}
