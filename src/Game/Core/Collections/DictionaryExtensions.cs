/*
 * Looks values up in JSON-like maps by testing their runtime type, with no parsing except for
 * dates. Most readers go through Find, which makes a missing key and a stored null look alike; the
 * dictionary and untyped list readers call TryGetValue themselves because they tell the two apart.
 * AsLong is the common gate for whole numbers, and ParseDate turns text into UTC dates.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Studio.Game;

/// <summary>Reads values from JSON objects without ever failing: a missing key or a value of another type returns the default.</summary>
public static partial class DictionaryExtensions
{
    /// <summary>
    /// These bounds keep SafeGetDateTime within the years 1 to 9999. Beyond them FromUnixTime would
    /// throw or its multiplication would overflow, so such numbers give the default instead.
    /// </summary>
    private static readonly long _firstSecond = DateTimeOffset.MinValue.ToUnixTimeSeconds();
    private static readonly long _lastSecond = DateTimeOffset.MaxValue.ToUnixTimeSeconds();
    private static readonly Logger _log = Logger.For(typeof(DictionaryExtensions));

    public static bool SafeGetBool(this IDictionary<string, object?> map, string key, bool defaultValue = false) =>
        Find(map, key) is bool value ? value : defaultValue;

    /// <summary>Keeps the low 32 bits of a longer number.</summary>
    public static int SafeGetInt(this IDictionary<string, object?> map, string key, int defaultValue = 0) =>
        AsLong(Find(map, key)) is { } value ? (int)value : defaultValue;

    public static long SafeGetLong(this IDictionary<string, object?> map, string key, long defaultValue = 0) =>
        AsLong(Find(map, key)) ?? defaultValue;

    /// <summary>
    /// The float case matters for values that were set in memory, as DevicePreferences.SetFloat
    /// does. A double is narrowed and may lose digits.
    /// </summary>
    public static float SafeGetFloat(this IDictionary<string, object?> map, string key, float defaultValue = 0) => Find(map, key) switch
    {
        float value => value,
        double value => (float)value,
        int value => value,
        long value => value,
        _ => defaultValue,
    };

    [return: NotNullIfNotNull(nameof(defaultValue))]
    public static string? SafeGetString(this IDictionary<string, object?> map, string key, string? defaultValue = "") =>
        Find(map, key) as string ?? defaultValue;

    /// <summary>Accepts a text, or a long with Unix seconds.</summary>
    public static DateTime SafeGetDateTime(this IDictionary<string, object?> map, string key, DateTime defaultValue = default) =>
        Find(map, key) switch
        {
            string text => ParseDate(text) ?? defaultValue,
            long seconds when seconds >= _firstSecond && seconds <= _lastSecond => DateTimeExtensions.FromUnixTime(seconds),
            _ => defaultValue,
        };

    /// <summary>Returns the default only if the key is missing. Null and values of another type return null.</summary>
    public static Dictionary<string, object?>? SafeGetDict(
        this IDictionary<string, object?> map, string key, Dictionary<string, object?>? defaultValue = null) =>
        map.TryGetValue(key, out object? value) ? value as Dictionary<string, object?> : defaultValue;

    /// <inheritdoc cref="SafeGetDict"/>
    public static List<object?>? SafeGetList(this IDictionary<string, object?> map, string key, List<object?>? defaultValue = null) =>
        map.TryGetValue(key, out object? value) ? value as List<object?> : defaultValue;

    /// <summary>
    /// Returns the items of the given type. Items of another type are logged and skipped; with <paramref name="mustParse"/> the method returns null
    /// instead.
    /// </summary>
    public static List<T>? SafeGetList<T>(
        this IDictionary<string, object?> map, string key, List<T>? defaultValue = null, bool mustParse = false)
    {
        // A missing key, a null and a value that is not a list all end here. With mustParse the
        // fallback is never null, so a null result then means that an item had the wrong type.
        if (Find(map, key) is not List<object?> items)
        {
            return defaultValue ?? (mustParse ? [] : null);
        }

        var result = new List<T>();
        // OfType drops null items silently: they are not logged and don't make mustParse fail.
        foreach (object item in items.OfType<object>())
        {
            // Numbers are not converted here: a long does not match when T is int. SafeGetIntList
            // handles that case.
            if (item is T value)
            {
                result.Add(value);
                continue;
            }

            _log.Error($"Caught exception parsing list of type {typeof(T).FullName} {item.GetType().Name} found");
            if (mustParse)
            {
                return null;
            }
        }

        return result;
    }

    /// <summary>
    /// Items that are not whole numbers are dropped without a log entry, so [5, "x", null, 7] gives
    /// 5 and 7. The default is used only when there is no list.
    /// </summary>
    public static List<long>? SafeGetPidList(this IDictionary<string, object?> map, string key, List<long>? defaultValue = null) =>
        SafeGetList(map, key)?.Select(AsLong).OfType<long>().ToList() ?? defaultValue;

    public static List<int>? SafeGetIntList(this IDictionary<string, object?> map, string key, List<int>? defaultValue = null) =>
        SafeGetList(map, key)?.Select(AsLong).OfType<long>().Select(value => (int)value).ToList() ?? defaultValue;

    private static T? Find<T>(IDictionary<string, T> map, string key) => map.TryGetValue(key, out var value) ? value : default;

    /// <summary>
    /// A double gives null even if it is whole, such as 5.0.
    /// </summary>
    private static long? AsLong(object? value) => value switch
    {
        int number => number,
        long number => number,
        _ => null,
    };

    /// <summary>
    /// Text without a zone is taken as UTC, and an offset is converted: 10:00+02:00 becomes 08:00.
    /// </summary>
    private static DateTime? ParseDate(string? text) =>
        DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal | DateTimeStyles.AssumeUniversal, out var date)
            ? date
            : null;
}
