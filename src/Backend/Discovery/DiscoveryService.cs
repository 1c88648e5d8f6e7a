using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Studio.Backend;

/// <summary>
/// Tells a starting game its app details, the address of its content, the time and its configuration. Everything except the time and the addresses is
/// authored in the service data. Games reject a response with unknown fields.
/// </summary>
internal sealed class DiscoveryService(IConfiguration configuration, TimeProvider time)
{
    private const long NanosecondsPerTick = 100;

    private static readonly (string Key, string File)[] _documents =
    [
        ("adsConfiguration", "ads.json"),
        ("adsPlatformConfiguration", "ads-platform.json"),
        ("instrumentsConfiguration", "instruments.json"),
        ("motdsConfiguration", "motds.json"),
        ("xPromosConfiguration", "x-promos.json"),
        ("universalGameConfig", "universal-game-config.json"),
    ];

    private readonly Lazy<JsonObject> _authored = new(() => Read(configuration));

    /// <summary>Returns true if these services serve the given app.</summary>
    public bool Knows(string? appId) => _authored.Value["appDetails"]!["appId"]!.ToString() == appId;

    /// <summary>Returns null if the app is unknown.</summary>
    public string? Discover(string? appId, string address, string clientAddress) => Knows(appId) ? Describe(address, clientAddress) : null;

    public string Describe(string address, string clientAddress)
    {
        var reply = (JsonObject)_authored.Value.DeepClone();
        var app = reply["appDetails"]!;
        app["appConfiguration"]!["webUrl"] = address;
        app["appConfiguration"]!["cdnUrl"] = address;
        reply["geoIpInformation"]!["ip"] = clientAddress;
        reply["geoIpInformation"]!["ipRaw"] = clientAddress;
        reply["currentTimeNano"] = ((time.GetUtcNow() - DateTimeOffset.UnixEpoch).Ticks * NanosecondsPerTick).ToString(CultureInfo.InvariantCulture);
        return reply.ToJsonString();
    }

    private static JsonObject Read(IConfiguration configuration)
    {
        var reply = ReadObject("discovery.json");
        if (configuration["SupportEmail"] is { Length: > 0 } support)
        {
            reply["appDetails"]!["supportEmail"] = support;
        }

        foreach (var (key, file) in _documents)
        {
            // Parsed and written again, which removes whitespace and throws if the file isn't valid JSON.
            reply[key] = ServiceData.Parse(configuration, file)!.ToJsonString();
        }

        reply["remoteConfig"] = new JsonObject(ReadObject("remote-config.json").Select(
            entry => KeyValuePair.Create(entry.Key, (JsonNode?)new JsonObject { ["stringVal"] = entry.Value!.ToString() })));
        string manifest = File.ReadAllText(ServiceData.ContentVersion(ServiceData.ContentFolder(configuration))).Trim();
        foreach (string platform in (ReadOnlySpan<string>)["Android", "iOS"])
        {
            reply["appDetails"]!["appConfiguration"]![platform]!["defaultManifestVersion"] = manifest;
        }

        return reply;

        JsonObject ReadObject(string name) =>
            ServiceData.Parse(configuration, name) as JsonObject ?? throw new JsonException(name + " must contain a JSON object");
    }
}
