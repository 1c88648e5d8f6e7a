using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows a collection of items, each in its own view.</summary>
public static class ViewExtensions
{
    private static readonly Logger _log = Logger.For("Studio.ViewExtensions");

    /// <summary>Fills one view per item, and hides the remaining views.</summary>
    public static void ShowEach<TView, TItem>(this IEnumerable<TView> views, IEnumerable<TItem> items, Action<TView, TItem> show)
        where TView : Component
    {
        using var next = items.GetEnumerator();
        foreach (var view in views)
        {
            bool isShown = next.MoveNext();
            view.SceneObject.SetActive(isShown);
            if (isShown)
            {
                show(view, next.Current);
            }
        }

        if (next.MoveNext())
        {
            _log.Error($"There are too few views to show {next.Current}");
        }
    }

    /// <summary>Fills one copy of the template per item. Creates copies as needed, and keeps them for the next call.</summary>
    public static void ShowEach<TView, TItem>(this List<TView> copies, TView template, IReadOnlyCollection<TItem> items, Action<TView, TItem> show)
        where TView : Component
    {
        template.SceneObject.SetActive(false);
        while (copies.Count < items.Count)
        {
            copies.Add(template.SceneObject.Clone(template.SceneObject.Parent).GetComponent<TView>()!);
        }

        copies.ShowEach(items, show);
    }
}
