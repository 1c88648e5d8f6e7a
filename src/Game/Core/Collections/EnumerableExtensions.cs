namespace Studio.Game;

public static class EnumerableExtensions
{
    /// <summary>Adds a value to what stands under a key, if anything does.</summary>
    public static void SetOrAdd<TKey>(this IDictionary<TKey, int> map, TKey key, int value) =>
        map[key] = map.TryGetValue(key, out int old) ? old + value : value;

    /// <summary>The text itself when the letters are one already.</summary>
    public static string AsString(this IEnumerable<char> letters) => letters as string ?? string.Concat(letters);
}
