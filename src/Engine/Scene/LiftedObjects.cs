namespace Studio.Engine;

/// <summary>The active objects with a <see cref="SortingOverride"/>, which are drawn above all others.</summary>
internal sealed class LiftedObjects
{
    private readonly List<SortingOverride> _all = [];

    public void Add(SortingOverride item) => _all.Add(item);

    public void Remove(SortingOverride item) => _all.Remove(item);

    /// <summary>All of them from back to front. Those with the same order keep the order of the scene.</summary>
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

    /// <summary>Returns the sibling indices from the root down to the object.</summary>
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
