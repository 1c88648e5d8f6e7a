using System.Net;
using System.Runtime.InteropServices;
using System.Text.Json;
using System.Text.Unicode;

namespace Studio.Backend;

/// <summary>One request of a game to a service: an action and a JSON object, whose missing or mistyped values read as defaults.</summary>
internal sealed class ServiceCall(string action, JsonElement body, string address)
{
    /// <summary>What is said twice could be read in two ways.</summary>
    private static readonly JsonDocumentOptions _options = new() { AllowDuplicateProperties = false };

    /// <summary>The object itself.</summary>
    public JsonElement Json => body;

    /// <summary>The action's name; that of a family stands behind a slash, as in "Match/PassTurn".</summary>
    public string Action => action;

    /// <summary>Scheme, host and port by which the game reached the services.</summary>
    public string Address => address;

    /// <summary>Is the same when a game repeats a request whose answer it did not get, and differs from that of all others.</summary>
    public byte[] Fingerprint => field ??= FindFingerprint();

    /// <summary>Few requests need it.</summary>
    public Func<byte[]> FindFingerprint { private get; init; } = () => [];

    /// <summary>The network address that the request came from, as far as it is known.</summary>
    public IPAddress? Sender { get; init; }

    /// <summary>Reads the JSON object that a game sends; null for anything else.</summary>
    public static JsonElement? Parse(ReadOnlyMemory<byte> json)
    {
        using var read = Open(json);
        return read?.RootElement.Clone();
    }

    /// <summary>The same without a copy: the text has to stay as it is for as long as the object is used.</summary>
    public static JsonDocument? Open(ReadOnlyMemory<byte> json)
    {
        JsonDocument? read = null;
        try
        {
            read = JsonDocument.Parse(json, _options);
            if (json.Span.IndexOf("\\u"u8) >= 0 || !Utf8.IsValid(json.Span))
            {
                // Fails on a text that was cut through the middle of a sign, which nobody could read or send on.
                JsonSerializer.SerializeToUtf8Bytes(read.RootElement);
            }

            if (read.RootElement.ValueKind == JsonValueKind.Object)
            {
                return read;
            }
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException or ArgumentException)
        {
            // Nobody can read it.
        }

        read?.Dispose();
        return null;
    }

    public bool Has(string key) => body.TryGetProperty(key, out _);

    public string Text(string key) => Find(key) is { ValueKind: JsonValueKind.String } value ? value.GetString()! : "";

    /// <summary>A text as it stands in the request, in its quotes; nothing when there is none.</summary>
    public byte[] QuotedText(string key) => Find(key) is { ValueKind: JsonValueKind.String } value ? JsonMarshal.GetRawUtf8Value(value).ToArray() : [];

    public long Number(string key) => Find(key) is { ValueKind: JsonValueKind.Number } value && value.TryGetInt64(out long number) ? number : 0;

    /// <summary>A whole number; one that is too great or too small becomes the nearest.</summary>
    public int Int(string key) => (int)Math.Clamp(Number(key), int.MinValue, int.MaxValue);

    public bool Flag(string key) => Find(key) is { ValueKind: JsonValueKind.True };

    /// <summary>The object of a key, or the objects of its list.</summary>
    public IEnumerable<ServiceCall> Parts(string key) => Find(key) switch
    {
        { ValueKind: JsonValueKind.Object } value => [new ServiceCall(action, value, address)],
        { ValueKind: JsonValueKind.Array } list => list.EnumerateArray()
            .Where(item => item.ValueKind == JsonValueKind.Object).Select(item => new ServiceCall(action, item, address)),
        _ => [],
    };

    /// <summary>The whole numbers of a list.</summary>
    public IEnumerable<long> Numbers(string key) => Find(key) is { ValueKind: JsonValueKind.Array } list
        ? list.EnumerateArray().Where(item => item.ValueKind == JsonValueKind.Number && item.TryGetInt64(out _)).Select(item => item.GetInt64())
        : [];

    /// <summary>The texts of a list.</summary>
    public IEnumerable<string> Texts(string key) => Find(key) is { ValueKind: JsonValueKind.Array } list
        ? list.EnumerateArray().Where(item => item.ValueKind == JsonValueKind.String).Select(item => item.GetString()!)
        : [];

    /// <summary>The members of the object with their values.</summary>
    public IEnumerable<(string Key, JsonElement Value)> Members() => body.EnumerateObject().Select(member => (member.Name, member.Value));

    private JsonElement? Find(string key) => body.TryGetProperty(key, out var value) ? value : null;
}
