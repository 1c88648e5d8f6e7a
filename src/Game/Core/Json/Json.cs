namespace Studio.Game;

/// <summary>
/// Reads and writes JSON as plain values: objects as dictionaries in the order of the text, arrays as lists, whole numbers as longs, other numbers as
/// doubles.
/// </summary>
public static class Json
{
    /// <summary>Returns null if the text isn't valid JSON.</summary>
    /// <param name="keys">Compares the keys of the objects. A custom comparer can record which keys are looked up.</param>
    public static object? Read(string? text, IEqualityComparer<string>? keys = null)
    {
        try
        {
            return string.IsNullOrWhiteSpace(text) ? null : new JsonParser(text, keys).ReadAll();
        }
        catch (FormatException)
        {
            return null;
        }
    }

    /// <summary>Returns null if the top-level value isn't an object.</summary>
    /// <inheritdoc cref="Read"/>
    public static Dictionary<string, object?>? ReadObject(string? text, IEqualityComparer<string>? keys = null) => Read(text, keys) as Dictionary<string, object?>;

    /// <summary>Throws a <see cref="FormatException"/> with the line of the first mistake.</summary>
    public static object? ReadStrictly(string text) => new JsonParser(text).ReadAll();

    /// <summary>Returns compact ASCII text. Values without a JSON equivalent are written as strings.</summary>
    public static string Write(object? value)
    {
        var writer = new JsonWriter();
        writer.Write(value);
        return writer.ToString();
    }
}
