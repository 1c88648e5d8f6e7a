using System.Net;
using System.Runtime.InteropServices;
using System.Text.Json;
using System.Text.Unicode;

namespace Studio.Backend;

/// <summary>
/// A request from a game to a service: an action and a JSON object. Values that are missing or have the wrong type are read as defaults.
/// </summary>
internal sealed class ServiceCall(string action, JsonElement body, string address)
{
    /// <summary>Duplicate properties are refused because they would be ambiguous.</summary>
    private static readonly JsonDocumentOptions _options = new() { AllowDuplicateProperties = false };

    /// <summary>The JSON object with the arguments.</summary>
    public JsonElement Json => body;

    /// <summary>The action's name, with a slash if it has two parts, as in "Match/PassTurn".</summary>
    public string Action => action;

    /// <summary>The scheme, host and port at which the game reached the services.</summary>
    public string Address => address;

    /// <summary>Identifies the request. It is the same if a game repeats the request because it got no response.</summary>
    public byte[] Fingerprint => field ??= FindFingerprint();

    /// <summary>Calculates the fingerprint, which only few requests need.</summary>
    public Func<byte[]> FindFingerprint { private get; init; } = () => [];

    /// <summary>The network address of the sender, if known.</summary>
    public IPAddress? Sender { get; init; }

    /// <summary>Parses the JSON object that a game has sent. Returns null if it isn't a valid one.</summary>
    public static JsonElement? Parse(ReadOnlyMemory<byte> json)
    {
        using var read = Open(json);
        return read?.RootElement.Clone();
    }

    /// <summary>Parses a JSON object without copying it: the text must stay unchanged while the document is in use.</summary>
    public static JsonDocument? Open(ReadOnlyMemory<byte> json)
    {
        JsonDocument? read = null;
        try
        {
            read = JsonDocument.Parse(json, _options);
            if (json.Span.IndexOf("\\u"u8) >= 0 || !Utf8.IsValid(json.Span))
            {
                // Throws if a text was cut in the middle of a character, because it couldn't be read or sent on.
                JsonSerializer.SerializeToUtf8Bytes(read.RootElement);
            }

            if (read.RootElement.ValueKind == JsonValueKind.Object)
            {
                return read;
            }
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException or ArgumentException)
        {
            // Invalid JSON.
        }

        read?.Dispose();
        return null;
    }

    public bool Has(string key) => body.TryGetProperty(key, out _);

    public string Text(string key) => Find(key) is { ValueKind: JsonValueKind.String } value ? value.GetString()! : "";

    /// <summary>Returns a string exactly as it is in the request, with its quotes, or an empty array if there is none.</summary>
    public byte[] QuotedText(string key) => Find(key) is { ValueKind: JsonValueKind.String } value ? JsonMarshal.GetRawUtf8Value(value).ToArray() : [];

    public long Number(string key) => Find(key) is { ValueKind: JsonValueKind.Number } value && value.TryGetInt64(out long number) ? number : 0;

    /// <summary>Returns a whole number, limited to the range of an int.</summary>
    public int Int(string key) => (int)Math.Clamp(Number(key), int.MinValue, int.MaxValue);

    public bool Flag(string key) => Find(key) is { ValueKind: JsonValueKind.True };

    /// <summary>Returns the object with this key, or all objects in the list with this key.</summary>
    public IEnumerable<ServiceCall> Parts(string key) => Find(key) switch
    {
        { ValueKind: JsonValueKind.Object } value => [new ServiceCall(action, value, address)],
        { ValueKind: JsonValueKind.Array } list => list.EnumerateArray()
            .Where(item => item.ValueKind == JsonValueKind.Object).Select(item => new ServiceCall(action, item, address)),
        _ => [],
    };

    /// <summary>Returns the whole numbers in a list.</summary>
    public IEnumerable<long> Numbers(string key) => Find(key) is { ValueKind: JsonValueKind.Array } list
        ? list.EnumerateArray().Where(item => item.ValueKind == JsonValueKind.Number && item.TryGetInt64(out _)).Select(item => item.GetInt64())
        : [];

    /// <summary>Returns the strings in a list.</summary>
    public IEnumerable<string> Texts(string key) => Find(key) is { ValueKind: JsonValueKind.Array } list
        ? list.EnumerateArray().Where(item => item.ValueKind == JsonValueKind.String).Select(item => item.GetString()!)
        : [];

    /// <summary>Returns the members of the object with their values.</summary>
    public IEnumerable<(string Key, JsonElement Value)> Members() => body.EnumerateObject().Select(member => (member.Name, member.Value));

    private JsonElement? Find(string key) => body.TryGetProperty(key, out var value) ? value : null;
}
