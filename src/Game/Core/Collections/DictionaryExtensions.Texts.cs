/*
 * Reads typed values out of string-to-string maps and offers small write helpers for maps with
 * other keys and values. Each reader looks its key up with Find, which gives null for a missing
 * key, and the parsers reject null just as they reject malformed text, so both cases end in the
 * caller's default. The write helpers change the map in place and do nothing when it is null.
 */
using System.Globalization;

namespace Studio.Game;

/// <summary>Reads values from maps of texts (query strings, settings). Also has helpers for maps of any kind.</summary>
public static partial class DictionaryExtensions
{
    public static string SafeGetString(this IDictionary<string, string> map, string key, string defaultValue = "") =>
        Find(map, key) ?? defaultValue;

    /// <summary>
    /// Surrounding spaces and a leading sign are accepted. "2.5", "1,000" and "3000000000", which
    /// is too large for an int, give the default.
    /// </summary>
    public static int SafeGetInt(this IDictionary<string, string> map, string key, int defaultValue = 0) =>
        int.TryParse(Find(map, key), NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : defaultValue;

    public static long SafeGetLong(this IDictionary<string, string> map, string key, long defaultValue = 0) =>
        long.TryParse(Find(map, key), NumberStyles.Integer, CultureInfo.InvariantCulture, out long value) ? value : defaultValue;

    public static bool SafeGetBool(this IDictionary<string, string> map, string key, bool defaultValue = false) =>
        bool.TryParse(Find(map, key), out bool value) ? value : defaultValue;

    public static DateTime SafeGetDateTime(this IDictionary<string, string> map, string key, DateTime defaultValue = default) =>
        ParseDate(Find(map, key)) ?? defaultValue;

    public static void AddOrIncrement<TKey>(this IDictionary<TKey, int>? map, TKey key, int value)
    {
        if (map is not null)
        {
            // A missing key counts as 0, so adding 3 twice stores 3, then 6.
            map[key] = (map.TryGetValue(key, out int count) ? count : 0) + value;
        }
    }

    public static void AddOrSet<TKey>(this IDictionary<TKey, bool>? map, TKey key, bool value)
    {
        if (map is not null)
        {
            map[key] = value;
        }
    }

    /// <summary>Copies every entry of the other map, and overwrites equal keys.</summary>
    public static void MergeIn<TKey, TValue>(this IDictionary<TKey, TValue>? map, IEnumerable<KeyValuePair<TKey, TValue>>? other)
    {
        if (map is null || other is null)
        {
            return;
        }

        foreach (var (key, value) in other)
        {
            map[key] = value;
        }
    }
}
