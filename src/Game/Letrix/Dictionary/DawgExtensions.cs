/*
 * Feeds any sequence into a DawgBuilder, with functions that pick each item's key and payload.
 */
namespace Studio.Game;

public static class DawgExtensions
{
    public static DawgBuilder<TPayload> ToDawgBuilder<T, TPayload>(this IEnumerable<T> items, Func<T, IEnumerable<char>> key, Func<T, TPayload> payload)
    {
        var builder = new DawgBuilder<TPayload>();
        foreach (var item in items)
        {
            // If a key occurs twice, the later payload wins.
            builder.Insert(key(item), payload(item));
        }

        return builder;
    }

    /// <summary>
    /// The builder is dropped here, so no words can be added afterwards.
    /// </summary>
    public static Dawg<TPayload> ToDawg<T, TPayload>(this IEnumerable<T> items, Func<T, IEnumerable<char>> key, Func<T, TPayload> payload) =>
        items.ToDawgBuilder(key, payload).BuildDawg();
}
