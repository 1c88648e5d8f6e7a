using System.Text.Json;
using System.Text.Json.Serialization;

namespace Studio.Backend;

/// <summary>Reads a record that games expect as JSON in a string.</summary>
internal sealed class JsonText<T> : JsonConverter<T>
{
    public override T? Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
    {
        try
        {
            return JsonSerializer.Deserialize<T>(reader.GetString()!, options);
        }
        catch (JsonException e)
        {
            // Leaves out the line number, because it is relative to the string, not to the file.
            throw new JsonException(e.Message);
        }
    }

    public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => writer.WriteStringValue(JsonSerializer.Serialize(value, options));
}
