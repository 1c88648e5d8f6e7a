namespace Studio.Engine;

/// <summary>The living objects with an order of their own, which are drawn above all others.</summary>
internal sealed class LiftedObjects
{
    private readonly List<SortingOverride> _all = [];

    public void Add(SortingOverride item) => _all.Add(item);

    public void Remove(SortingOverride item) => _all.Remove(item);

    /// <summary>All lifted objects, the topmost last; those of one order as the scene has them.</summary>
    public SceneObject[] BottomUp() => _all.Count == 0 ? [] : [.. _all.OrderBy(item => item.Order).ThenBy(item => PlaceOf(item.SceneObject), PlaceComparer).Select(item => item.SceneObject)];

    private static readonly Comparer<List<int>> PlaceComparer = Comparer<List<int>>.Create(static (a, b) =>
    {
        int same = 0;
        while (same < a.Count && same < b.Count && a[same] == b[same])
        {
            same++;
        }

        return same < a.Count && same < b.Count ? a[same].CompareTo(b[same]) : a.Count.CompareTo(b.Count);
    });

    /// <summary>The sibling indices from the root down.</summary>
    private static List<int> PlaceOf(SceneObject node)
    {
        var place = new List<int>();
        for (var at = node; at is not null; at = at.Parent)
        {
            place.Insert(0, at.SiblingIndex);
        }

        return place;
    }
}
