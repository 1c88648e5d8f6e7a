using Studio.Engine;

namespace Studio.Game;

/// <summary>A reward from a chest, drawn by the <see cref="ShopBundleSingleItem"/> in it.</summary>
public sealed class ChestOpenedRewardItem : Component, IRewardView
{
    public Grant? Grant { get; private set; }

    private ShopBundleSingleItem Item => field ??= GetComponentInChildren<ShopBundleSingleItem>(includeInactive: true)!;

    /// <summary>Shows the rewards in order, and hides the remaining items.</summary>
    public static void PopulateItemsFromGrants(IReadOnlyList<ChestOpenedRewardItem> items, IEnumerable<Grant> grants, bool includeAmtX)
    {
        items.SafeSetActive(false);
        var free = new Queue<ChestOpenedRewardItem>(items);
        foreach (var grant in grants)
        {
            if (free.TryPeek(out var item) && item.Render(grant, includeAmtX))
            {
                item.SafeSetActive(true);
                free.Dequeue();
            }
        }
    }

    /// <summary>Returns false if the reward can't be shown.</summary>
    public bool Render(Grant grant, bool includeAmtX)
    {
        Grant = grant;
        return Item.Load(grant, includeAmtX);
    }

    public void ToggleAmountText(bool on) => Item.Quantity.SafeSetActive(on);

    /// <summary>Shows that the reward was granted a second time.</summary>
    public void ShowDoubled()
    {
        if (Item.Quantity is { } amount)
        {
            amount.Text = "x" + StringUtils.FormatNumber(2 * Grant!.GrantAmount);
            amount.Transform.SafeSetScale(1.5f);
            amount.Transform.ScaleTo(1, 1).Ease(Ease.InSine);
        }
    }
}
