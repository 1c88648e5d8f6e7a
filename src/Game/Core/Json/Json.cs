namespace Studio.Game;

/// <summary>
/// JSON as plain values: objects as dictionaries that keep the order of the text, arrays as lists, whole numbers as longs,
/// others as doubles.
/// </summary>
public static class Json
{
    /// <summary>Gives null also for a text that is no JSON.</summary>
    /// <param name="keys">Compares the keys of the objects, and so sees which ones somebody looks for.</param>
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

    /// <summary>Reads a text whose top value must be an object; null when it is anything else.</summary>
    /// <inheritdoc cref="Read"/>
    public static Dictionary<string, object?>? ReadObject(string? text, IEqualityComparer<string>? keys = null) => Read(text, keys) as Dictionary<string, object?>;

    /// <summary>Fails with a <see cref="FormatException"/> that names the line of the first mistake.</summary>
    public static object? ReadStrictly(string text) => new JsonParser(text).ReadAll();

    /// <summary>Compact ASCII text; what JSON cannot say is written as text.</summary>
    public static string Write(object? value)
    {
        var writer = new JsonWriter();
        writer.Write(value);
        return writer.ToString();
    }
}
