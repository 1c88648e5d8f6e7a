using System.Buffers;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Studio.Backend;

/// <summary>JSON text that is written to a response unchanged. Match records are long, and don't need to be parsed here.</summary>
[JsonConverter(typeof(Converter))]
internal sealed record RawJson(ReadOnlySequence<byte> Text)
{
    /// <summary>
    /// Doesn't escape letters, and escapes quotes with two characters. Otherwise, strings that contain JSON would become much longer.
    /// </summary>
    private static readonly JsonSerializerOptions _options = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>The same options for code that uses a writer.</summary>
    public static readonly JsonWriterOptions Writing = new() { Encoder = _options.Encoder, SkipValidation = true };

    public static JsonNode? From(ReadOnlyMemory<byte> text) => text.IsEmpty ? null : JsonValue.Create(new RawJson(new ReadOnlySequence<byte>(text)));

    /// <summary>Returns a single JSON value that consists of consecutive parts.</summary>
    public static JsonNode Join(params ReadOnlySpan<ReadOnlyMemory<byte>> parts)
    {
        var first = new Part(parts[0]);
        var last = first;
        foreach (var part in parts[1..])
        {
            last = last.Add(part);
        }

        return JsonValue.Create(new RawJson(new ReadOnlySequence<byte>(first, 0, last, last.Memory.Length)))!;
    }

    /// <summary>Returns a text as a JSON string.</summary>
    public static byte[] Quote(string text) => JsonSerializer.SerializeToUtf8Bytes(text, _options);

    public static byte[] Write(JsonNode node) => JsonSerializer.SerializeToUtf8Bytes(node, _options);

    private sealed class Converter : JsonConverter<RawJson>
    {
        public override RawJson Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) => throw new NotSupportedException();

        public override void Write(Utf8JsonWriter writer, RawJson value, JsonSerializerOptions options) =>
            writer.WriteRawValue(value.Text, skipInputValidation: true);
    }

    private sealed class Part : ReadOnlySequenceSegment<byte>
    {
        public Part(ReadOnlyMemory<byte> text) => Memory = text;

        public Part Add(ReadOnlyMemory<byte> text)
        {
            var next = new Part(text) { RunningIndex = RunningIndex + Memory.Length };
            Next = next;
            return next;
        }
    }
}
