/*
 * Lets separate lists with equal elements count as the same payload when MultiDawgBuilder fuses
 * ends.
 */
namespace Studio.Game;

/// <summary>Compares lists by their elements.</summary>
public sealed class SequenceEqualityComparer<T>(IEqualityComparer<T>? elementComparer = null) : IEqualityComparer<IReadOnlyList<T>?>
{
    public bool Equals(IReadOnlyList<T>? x, IReadOnlyList<T>? y) => x == y || (x != null && y != null && x.SequenceEqual(y, elementComparer));

    public int GetHashCode(IReadOnlyList<T>? list)
    {
        var comparer = elementComparer ?? EqualityComparer<T>.Default;
        // Null elements are skipped, so [null, 5] and [5] share a hash and only Equals separates
        // them.
        return list is null ? 0 : list.Aggregate(17, (hash, element) => element is null ? hash : unchecked((hash * 23) + comparer.GetHashCode(element)));
    }
}
