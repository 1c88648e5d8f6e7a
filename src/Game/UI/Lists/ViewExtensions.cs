using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows a few things of a kind, each in a view of its own.</summary>
public static class ViewExtensions
{
    private static readonly Logger _log = Logger.For("Studio.ViewExtensions");

    /// <summary>Fills the views one after the other; those that are left over hide.</summary>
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
            _log.Error($"There is no view left for {next.Current}");
        }
    }

    /// <summary>The same with copies of a template, as many as it takes. They are kept for the next time.</summary>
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
