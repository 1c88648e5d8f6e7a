using System.Text.Json;
using System.Text.Json.Nodes;

namespace Studio.Backend;

/// <summary>One request of a game to a service: an action and a JSON object, whose missing or mistyped values read as defaults.</summary>
internal sealed class ServiceCall(string action, JsonElement body, string address)
{
    public string Action => action;

    /// <summary>Scheme, host and port by which the game reached the services.</summary>
    public string Address => address;

    public string Text(string key) => Find(key) is { ValueKind: JsonValueKind.String } value ? value.GetString()! : "";

    public long Number(string key) => Find(key) is { ValueKind: JsonValueKind.Number } value && value.TryGetInt64(out long number) ? number : 0;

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

    public JsonObject? ToJson() => JsonObject.Create(body.Clone());

    private JsonElement? Find(string key) => body.TryGetProperty(key, out var value) ? value : null;
}
