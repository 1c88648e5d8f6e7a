using System.Globalization;
using System.Text.Json;
using Google.Protobuf;
using Studio.Services.Discovery;

namespace Studio.Backend;

/// <summary>
/// Tells a game when it starts who it is, where its content lies, what time it is and how it is configured. All but the time and the
/// addresses is authored in the service data.
/// </summary>
internal sealed class DiscoveryService(IConfiguration configuration, TimeProvider time)
{
    private const long _nanosecondsPerTick = 100;
    private readonly Lazy<ServiceDiscoveryResponse> _authored = new(() => Read(configuration));
    private readonly Lazy<string> _manifestVersion = new(() => ReadManifestVersion(configuration));

    /// <summary>Gives null for an app that isn't known.</summary>
    public ServiceDiscoveryResponse? Discover(long appId, string address, string clientAddress)
    {
        var reply = _authored.Value.Clone();
        if (reply.AppDetails.AppId != appId)
        {
            return null;
        }

        var app = reply.AppDetails.AppConfiguration;
        app.WebUrl = app.CdnUrl = address;
        app.Android.DefaultManifestVersion = app.IOS.DefaultManifestVersion = _manifestVersion.Value;
        reply.GeoIpInformation.Ip = reply.GeoIpInformation.IpRaw = clientAddress;
        reply.CurrentTimeNano = ((time.GetUtcNow() - DateTimeOffset.UnixEpoch).Ticks * _nanosecondsPerTick).ToString(CultureInfo.InvariantCulture);
        return reply;
    }

    private static ServiceDiscoveryResponse Read(IConfiguration configuration)
    {
        var reply = JsonParser.Default.Parse<ServiceDiscoveryResponse>(ServiceData.Read(configuration, "discovery.json"));
        reply.AdsConfiguration = Document("ads.json");
        reply.AdsPlatformConfiguration = Document("ads-platform.json");
        reply.InstrumentsConfiguration = Document("instruments.json");
        reply.MotdsConfiguration = Document("motds.json");
        reply.XPromosConfiguration = Document("x-promos.json");
        reply.UniversalGameConfig = Document("universal-game-config.json");
        foreach (var (key, value) in JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(ServiceData.Read(configuration, "remote-config.json"))!)
        {
            reply.RemoteConfig[key] = new() { AppId = reply.AppDetails.AppId, KeyName = key, StringVal = value.ToString() };
        }

        return reply;

        // Without the blanks that are there for people, but refused when it is no JSON.
        string Document(string name) => JsonSerializer.Serialize(JsonSerializer.Deserialize<JsonElement>(ServiceData.Read(configuration, name)));
    }

    private static string ReadManifestVersion(IConfiguration configuration) =>
        File.ReadAllText(Path.Combine(ServiceData.ContentFolder(configuration), "Manifests", "prod", "version.txt")).Trim();
}
