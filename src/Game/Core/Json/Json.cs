namespace Studio.Game;

/// <summary>
/// JSON as plain values: objects as dictionaries that keep the order of the text, arrays as lists, whole numbers as longs,
/// others as doubles.
/// </summary>
public static class Json
{
    /// <summary>Gives null also for a text that is no JSON.</summary>
    public static object? Read(string? text)
    {
        try
        {
            return string.IsNullOrWhiteSpace(text) ? null : ReadStrictly(text);
        }
        catch (FormatException)
        {
            return null;
        }
    }

    /// <summary>Reads a text whose top value must be an object; null when it is anything else.</summary>
    public static Dictionary<string, object?>? ReadObject(string? text) => Read(text) as Dictionary<string, object?>;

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
