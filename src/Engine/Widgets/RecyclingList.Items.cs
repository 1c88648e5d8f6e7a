namespace Studio.Engine;

/// <summary>Lists that show items without a delegate of their own.</summary>
public sealed partial class RecyclingList
{
    /// <summary>
    /// Shows items, each in a copy of a row that is filled when it comes into sight. Shown anew, the list stays where it is scrolled to.
    /// A row without a fixed height gets as high as its content.
    /// </summary>
    public void Show<TItem, TRow>(IReadOnlyList<TItem> items, TRow row, Action<TRow, TItem> fill) where TRow : Component => Show(items, _ => row, fill);

    /// <summary>Shows items of several kinds, each in a copy of the row that is chosen for it.</summary>
    public void Show<TItem, TRow>(IReadOnlyList<TItem> items, Func<TItem, TRow> choose, Action<TRow, TItem> fill) where TRow : Component
    {
        float position = Delegate is ListItems<TItem, TRow> ? ScrollPosition : 0;
        Delegate = new ListItems<TItem, TRow>(items, choose, fill);
        Reload();
        if (position > 0)
        {
            ScrollPosition = MathF.Min(position, ScrollSize);
        }
    }
}
