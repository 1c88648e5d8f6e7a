using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows one grant of a bundle, offer or reward: its picture, amount and duration.</summary>
public sealed partial class ShopBundleSingleItem : Component, IRewardView
{
    public TextLabel? NameText;
    public TextLabel? Quantity;
    public Picture? Image;
    public Picture? TileImage;
    public SceneObject? ExpireTimeContainer;
    public TextLabel? ExpireTimeText;
    public TextLabel? ExpireQuantity;
    public SceneObject? SpecialNoticeContainer;
    public TextLabel? SpecialNoticeText;

    /// <summary>"normal", "expiring_resource", "expiring_discount" or "tile_style".</summary>
    public StateSwitch? StateSwitch;

    /// <summary>True to write out the duration of expiring grants, such as "3 hours".</summary>
    public bool ExpireTimeLongDisplay;

    public LocalizationSheet ExpireTimeLocSheet = LocalizationSheet.General;
    public string ExpireTimeLocKey = "limited_time_resource_timer";

    /// <summary>The number of seconds in the time unit that is shown for discounts.</summary>
    public int ExpireTimeDivisor = 60;

    public bool IncludeXInQuantity;

    /// <summary>The grants that this row was designed for. They are shown in this row, whatever their order.</summary>
    public List<GrantHint> GrantHints = [];

    public Grant? Grant { get; private set; }

    /// <summary>Fills rows with the grants that the player would currently receive, and hides unused rows.</summary>
    /// <param name="grants">The grants to show. Grants that can't be displayed are skipped.</param>
    /// <param name="includeX">True to show amounts as "x5".</param>
    /// <param name="includeAdFree">True to also show ad-free time in a row.</param>
    /// <param name="preferHeroIcon">True to use the large picture of resources that have one.</param>
    /// <param name="notices">An additional text for some of the grants.</param>
    public static void PopulateShopBundleItemsFromGrants(
        IReadOnlyList<ShopBundleSingleItem> rows, IList<Grant> grants, bool includeX = false, bool includeAdFree = true, bool preferHeroIcon = false,
        IReadOnlyDictionary<Grant, string>? notices = null)
    {
        var shown = ServiceLocator.Grants.GetRequirementPassingGrants(grants);
        var free = new Queue<ShopBundleSingleItem>(GetShiftedBundleItemsOrderToMatchGrantHints(rows, shown));
        rows.SafeSetActive(false);
        foreach (var grant in shown)
        {
            if (free.TryPeek(out var row) && row.Load(grant, includeX, includeAdFree, preferHeroIcon, notices?.GetValueOrDefault(grant)))
            {
                row.SafeSetActive(true);
                free.Dequeue();
            }
        }
    }

    /// <summary>Reorders the rows so that grants are shown in the rows designed for them.</summary>
    public static ShopBundleSingleItem[] GetShiftedBundleItemsOrderToMatchGrantHints(IReadOnlyList<ShopBundleSingleItem> rows, IReadOnlyList<Grant> grants)
    {
        ShopBundleSingleItem[] order = [.. rows];
        for (int i = 0; i < Math.Min(grants.Count, order.Length); i++)
        {
            int found = Array.FindIndex(order, i, row => row.IsMeantFor(grants[i]));
            if (found > i)
            {
                (order[i], order[found]) = (order[found], order[i]);
            }
        }

        return order;
    }

    private bool IsMeantFor(Grant grant) => GrantHints.Exists(hint => hint.Matches(grant));
}
