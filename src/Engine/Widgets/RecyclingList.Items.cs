namespace Studio.Engine;

/// <summary>Lists that show items without a delegate of their own.</summary>
public sealed partial class RecyclingList
{
    /// <summary>
    /// Shows items, each in a copy of a row that is filled when it comes into sight. Shown anew, the list stays where it is scrolled or pulled to, and goes on moving.
    /// A row without a fixed height gets as high as its content.
    /// </summary>
    public void Show<TItem, TRow>(IReadOnlyList<TItem> items, TRow row, Action<TRow, TItem> fill) where TRow : Component => Show(items, _ => row, fill);

    /// <summary>Shows items of several kinds, each in a copy of the row that is chosen for it.</summary>
    /// <param name="items">What to show.</param>
    /// <param name="choose">Gives the template of an item's row.</param>
    /// <param name="fill">Shows an item in a row.</param>
    /// <param name="keepsSizes">
    /// An item never gets another height: each is measured once, so that one more costs the same in a long list as in a short one.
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
