using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Studio.Backend;

/// <summary>JSON that goes into an answer as it is. Records of matches are long, and nobody here needs to look into them again.</summary>
[JsonConverter(typeof(Converter))]
internal sealed record RawJson(ReadOnlyMemory<byte> Text)
{
    /// <summary>Letters stay letters, and quotes take two signs: texts that hold JSON grow too much otherwise.</summary>
    private static readonly JsonSerializerOptions _options = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>The same for whoever writes sign by sign.</summary>
    public static readonly JsonWriterOptions Writing = new() { Encoder = _options.Encoder, SkipValidation = true };

    public static JsonNode? From(ReadOnlyMemory<byte> text) => text.IsEmpty ? null : JsonValue.Create(new RawJson(text));

    /// <summary>Writes a text as JSON.</summary>
    public static byte[] Quote(string text) => JsonSerializer.SerializeToUtf8Bytes(text, _options);

    public static byte[] Write(JsonNode node) => JsonSerializer.SerializeToUtf8Bytes(node, _options);

    private sealed class Converter : JsonConverter<RawJson>
    {
        public override RawJson Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) => throw new NotSupportedException();

        public override void Write(Utf8JsonWriter writer, RawJson value, JsonSerializerOptions options) =>
            writer.WriteRawValue(value.Text.Span, skipInputValidation: true);
    }
}
