using Studio.Engine;

namespace Studio.Game;

/// <summary>One thing of what a bundle, offer or reward holds: its picture, how much of it, and for how long.</summary>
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

    /// <summary>Goods that expire tell a number of hours or minutes in words.</summary>
    public bool ExpireTimeLongDisplay;

    public LocalizationSheet ExpireTimeLocSheet = LocalizationSheet.General;
    public string ExpireTimeLocKey = "limited_time_resource_timer";

    /// <summary>How many seconds the shown unit of a discount's time has.</summary>
    public int ExpireTimeDivisor = 60;

    public bool IncludeXInQuantity;

    /// <summary>What the row was designed for. Such a grant takes this row, wherever it stands.</summary>
    public List<GrantHint> GrantHints = [];

    public Grant? Grant { get; private set; }

    /// <summary>Fills rows from what the player would get now, and hides those left over.</summary>
    /// <param name="grants">What to show. What no row can show takes none.</param>
    /// <param name="includeX">Amounts stand as "x5".</param>
    /// <param name="includeAdFree">Time without adverts takes a row, too.</param>
    /// <param name="preferHeroIcon">The large picture of a resource, where it has one.</param>
    /// <param name="notices">A word about some of the grants.</param>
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

    /// <summary>The rows in such an order that each grant with a row of its own meets it.</summary>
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
