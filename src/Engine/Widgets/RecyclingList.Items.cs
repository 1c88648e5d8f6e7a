namespace Studio.Engine;

/// <summary>Shows items without a custom delegate.</summary>
public sealed partial class RecyclingList
{
    /// <summary>
    /// Shows items, each in a copy of a row that is filled when it comes into view. If the list is shown again, it keeps its scroll position and
    /// movement. Rows without a fixed height are as high as their content.
    /// </summary>
    public void Show<TItem, TRow>(IReadOnlyList<TItem> items, TRow row, Action<TRow, TItem> fill) where TRow : Component => Show(items, _ => row, fill);

    /// <summary>Shows items of several kinds, each in a copy of the row chosen for it.</summary>
    /// <param name="items">The items to show.</param>
    /// <param name="choose">Returns the template for an item's row.</param>
    /// <param name="fill">Shows an item in a row.</param>
    /// <param name="keepsSizes">
    /// Whether items never change their height. Each is then measured once, so that adding an item to a long list is as fast as to a short one.
    /// </param>
    public void Show<TItem, TRow>(IReadOnlyList<TItem> items, Func<TItem, TRow> choose, Action<TRow, TItem> fill, bool keepsSizes = false) where TRow : Component
    {
        var last = Delegate as ListItems<TItem, TRow>;
        Delegate = new ListItems<TItem, TRow>(items, choose, fill, keepsSizes ? last?.Sizes ?? new() : null);
        if (last is null)
        {
            Reload();
        }
        else
        {
            ReloadInPlace();
        }
    }
}
