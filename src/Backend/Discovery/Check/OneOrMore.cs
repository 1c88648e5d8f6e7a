/*
 * Lets a JSON field hold either an array or one bare entry and returns an array in both cases,
 * handing each entry to the converter that the options supply for its type.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Studio.Backend;

/// <summary>Reads a list, or a single entry without brackets.</summary>
internal sealed class OneOrMore<T> : JsonConverter<T[]>
{
    public override T[]? Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
    {
        var converter = (JsonConverter<T>)options.GetConverter(typeof(T));
        if (reader.TokenType != JsonTokenType.StartArray)
        {
            return [converter.Read(ref reader, typeof(T), options)!];
        }

        var entries = new List<T>();
        // Read moves on first, so each pass begins at an entry's first token; the converter must
        // stop at its last.
        while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
        {
            entries.Add(converter.Read(ref reader, typeof(T), options)!);
        }

        return [.. entries];
    }

    public override void Write(Utf8JsonWriter writer, T[] value, JsonSerializerOptions options) => throw new NotSupportedException();
}
