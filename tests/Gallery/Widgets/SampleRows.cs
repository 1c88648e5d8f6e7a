/*
 * Tells a recycling list how many cells it has and how large they are, and supplies their views.
 * The list provides a view made from the template, and Fill writes the entry's data into it.
 */
using Studio.Engine;

namespace Studio.Gallery;

/// <summary>Fills a list with copies of one widget.</summary>
public sealed class SampleRows(int count, string widget, float size) : IListDelegate
{
    private RecyclingCell? _template;

    public required Action<SceneObject, int> Fill { get; init; }

    public int GetNumberOfCells(RecyclingList list) => count;

    public float GetCellViewSize(RecyclingList list, int dataIndex) => size;

    public RecyclingCell GetCellView(RecyclingList list, int dataIndex, int cellIndex)
    {
        var source = EngineApp.Current.Layouts.Template("UI/Widgets/" + widget)!;
        // Adds the cell component only if the widget lacks one, and keeps the template for later
        // calls.
        _template ??= source.GetComponent<RecyclingCell>() ?? source.AddComponent<RecyclingCell>();
        var view = list.GetCellView(_template);
        Fill(view.SceneObject, dataIndex);
        return view;
    }
}
