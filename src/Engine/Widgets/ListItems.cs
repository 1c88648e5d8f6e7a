namespace Studio.Engine;

/// <summary>Fills a list's cells from items.</summary>
/// <param name="items">The items to show.</param>
/// <param name="choose">Returns the template for an item's row.</param>
/// <param name="fill">Shows an item in a row.</param>
/// <param name="sizes">A cache of item sizes, or null to measure each item every time.</param>
internal sealed class ListItems<TItem, TRow>(
    IReadOnlyList<TItem> items, Func<TItem, TRow> choose, Action<TRow, TItem> fill, ItemSizes? sizes) : IListDelegate where TRow : Component
{
    private readonly Dictionary<TRow, TRow> _models = [];

    internal ItemSizes? Sizes => sizes;

    int IListDelegate.GetNumberOfCells(RecyclingList list) => items.Count;

    float IListDelegate.GetCellViewSize(RecyclingList list, int dataIndex)
    {
        float size = 0;
        if (sizes?.TryFind(items[dataIndex]!, dataIndex, out size) != true)
        {
            size = Measure(list, dataIndex);
            sizes?.Keep(items[dataIndex]!, dataIndex, size);
        }

        if (dataIndex == items.Count - 1)
        {
            DropModels();
        }

        return size;
    }

    RecyclingCell? IListDelegate.GetCellView(RecyclingList list, int dataIndex, int cellIndex)
    {
        var row = choose(items[dataIndex]);
        var template = row as RecyclingCell ?? row.SceneObject.GetOrAddComponent<RecyclingCell>();
        var view = list.GetCellView(template);
        view.Refreshed = () => Fill(view);
        view.DataIndex = dataIndex;
        Fill(view);
        return view;
    }

    private float Measure(RecyclingList list, int dataIndex)
    {
        var row = choose(items[dataIndex]);
        var item = row.SceneObject.LayoutItem;
        if (item is null || !(list.Horizontal ? item.AutoWidth : item.AutoHeight))
        {
            return list.Horizontal ? row.Transform.Width : row.Transform.Height;
        }

        if (!_models.TryGetValue(row, out var model))
        {
            // Measured inside the list, so that texts wrap as they will in the actual cells.
            _models[row] = model = row.SceneObject.Clone(list.View.Content.SceneObject).GetComponent<TRow>()!;
            model.SceneObject.SetActive(true);
            list.FitAcross(model.Transform);
        }

        fill(model, items[dataIndex]);
        var size = LayoutMeasure.Wanted(model.SceneObject, list.Horizontal ? float.PositiveInfinity : model.Transform.Width);
        return list.Horizontal ? size.X : size.Y;
    }

    private void Fill(RecyclingCell view) => fill(view as TRow ?? view.GetComponent<TRow>()!, items[view.DataIndex]);

    private void DropModels()
    {
        foreach (var model in _models.Values)
        {
            model.SceneObject.Destroy();
        }

        _models.Clear();
    }
}
