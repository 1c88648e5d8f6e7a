/*
 * Groups keys of two or more letters by their first letter and builds each group's trie on worker
 * threads. The tries become children of one new root, and the shorter keys are then inserted on
 * the calling thread. Equal subtrees are still separate in the returned builder and are merged
 * only when the graph is built.
 */
namespace Studio.Game;

/// <summary>Builds large word graphs on all cores: each first letter has its own subtree, and these are merged at the end.</summary>
public static class DawgExtensionsParallel
{
    public static Dawg<TPayload> ToDawgParallel<T, TPayload>(this IEnumerable<T> items, Func<T, string> key, Func<T, TPayload> payload) =>
        items.ToDawgBuilderParallel(key, payload).BuildDawg();

    public static DawgBuilder<TPayload> ToDawgBuilderParallel<T, TPayload>(this IEnumerable<T> items, Func<T, string> key, Func<T, TPayload> payload) =>
        items.ToDawgBuilderParallel2(key, payload, DawgBuilder<TPayload>.Merge);

    public static MultiDawgBuilder<TPayload> ToMultiDawgBuilderParallel<T, TPayload>(this IEnumerable<T> items, Func<T, string> key, Func<T, IReadOnlyList<TPayload>> payloads) =>
        items.ToDawgBuilderParallel2(key, payloads, MultiDawgBuilder<TPayload>.MergeMulti);

    /// <summary>The functions for keys and payloads are called on several threads at once.</summary>
    public static TBuilder ToDawgBuilderParallel2<T, TPayload, TBuilder>(
        this IEnumerable<T> items, Func<T, string> key, Func<T, TPayload> payload, Func<NodeChildren<TPayload>, TBuilder> merge)
        where TBuilder : DawgBuilder<TPayload>
    {
        var byLength = items.ToLookup(item => key(item).Length > 1);
        var children = new NodeChildren<TPayload>();
        // The branch holds the rest of each key: "cat" is inserted as "at" under 'c'.
        var branches = byLength[true].GroupBy(item => key(item)[0]).AsParallel().AsOrdered()
            .Select(branch => (Letter: branch.Key, branch.ToDawgBuilder(item => key(item)[1..], payload).Root));
        foreach (var (letter, root) in branches)
        {
            children[letter] = root;
        }

        var builder = merge(children);
        // These must follow the merge: "a" then finds the node that "at" has created and only sets
        // its payload. An empty key sets the root's payload.
        foreach (var item in byLength[false])
        {
            builder.Insert(key(item), payload(item));
        }

        return builder;
    }
}
