using System.Text.Json;
using System.Text.Json.Serialization;

namespace Studio.Backend;

/// <summary>
/// Reads a part of the service data that is passed on to games unchanged. When the build checks the file, the part must also be a valid
/// <typeparamref name="T"/>, because games skip what they don't understand.
/// </summary>
internal sealed class ForGames<T, TJson> : JsonConverter<TJson>
{
    public override TJson? Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
    {
        var start = reader;
        if (options.UnmappedMemberHandling == JsonUnmappedMemberHandling.Disallow)
        {
            // Uses the converter directly, because a nested call of the serializer would lose the line of a mistake.
            ((JsonConverter<T>)ServiceDataCheck.ForGames.GetConverter(typeof(T))).Read(ref reader, typeof(T), ServiceDataCheck.ForGames);
        }
        else
        {
            reader.Skip();
        }

        return JsonSerializer.Deserialize<TJson>(ref start, options);
    }

    public override void Write(Utf8JsonWriter writer, TJson value, JsonSerializerOptions options) => JsonSerializer.Serialize(writer, value, options);
}
