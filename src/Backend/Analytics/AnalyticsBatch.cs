using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Studio.Backend;

/// <summary>A batch of reports from a game. docs/services.md describes the format.</summary>
/// <param name="Key">Identifies the batch, so that a repeated one is recognised.</param>
/// <param name="Provider">The part of the game that sends the report.</param>
/// <param name="DeviceId">Identifies the device while nobody has signed in on it.</param>
/// <param name="Properties">Changed properties of the player, as JSON.</param>
internal sealed record AnalyticsBatch(byte[] Key, string Provider, string DeviceId, string Platform, string AppVersion, string Properties, List<AnalyticsEvent> Events)
{
    public const int MaxEvents = 500;
    public const string Maker = "Pellomar";
    private const int MaxNameLength = 100;
    public const int MaxPropertiesLength = 16 << 10;

    /// <summary>A game can be offline for this long and still report when something happened.</summary>
    private static readonly TimeSpan _longestWait = TimeSpan.FromDays(30);

    /// <summary>Returns null if the request isn't a valid batch.</summary>
    /// <param name="now">The current time of the services' clock.</param>
    public static AnalyticsBatch? Read(ServiceCall call, DateTimeOffset now)
    {
        var root = call.Json;
        List<AnalyticsEvent>? events = call.Action switch
        {
            "Events" => ReadEvents(call, now),
            "StatsBatch" => ReadMarks(call, now.ToUnixTimeSeconds()),
            "AdImpressionMax" => [new("ad_revenue", now.ToUnixTimeSeconds(), Money(call, "Revenue"), Keep(root, "AdUnit", "AdNetwork", "Country", "Placement", "Segment", "Source", "AdNetworkPlacement", "CreativeIdentifier"))],
            _ => null,
        };
        string provider = call.Action == "Events" ? call.Text("Provider") : Maker;
        string id = call.Text("BatchId");
        return events is null or { Count: > MaxEvents } || provider.Length == 0 || new[] { provider, call.Text("DeviceId"), call.Text("Platform"), call.Text("AppVersion") }.Any(text => text.Length > MaxNameLength) ? null : new(
            id.Length > 0 ? SHA256.HashData(Encoding.UTF8.GetBytes($"{provider} {id}")) : call.Fingerprint, provider, call.Text("DeviceId"),
            call.Text("Platform"), call.Text("AppVersion"), ReadProperties(root), events);
    }

    /// <summary>
    /// The game's clock may be wrong. So it is only used to calculate how long ago an event happened, and the time of the event follows from the
    /// services' clock.
    /// </summary>
    private static List<AnalyticsEvent>? ReadEvents(ServiceCall call, DateTimeOffset now)
    {
        long sentOn = call.Number("SentOn");
        var events = new List<AnalyticsEvent>();
        foreach (var item in call.Parts("Events"))
        {
            string name = item.Text("Name");
            if (name.Length is 0 or > MaxNameLength)
            {
                return null;
            }

            long wait = item.Number("On") is > 0 and var on ? Math.Clamp(sentOn - on, 0, (long)_longestWait.TotalMilliseconds) : 0;
            events.Add(new(name, now.AddMilliseconds(-wait).ToUnixTimeSeconds(), Money(item, "Dollars"), ReadProperties(item.Json)));
        }

        return events;
    }

    /// <summary>Installs, days of play, adverts and purchases.</summary>
    private static List<AnalyticsEvent> ReadMarks(ServiceCall call, long now) =>
    [
        .. call.Has("Install") ? [new AnalyticsEvent("install", now, 0, "{}")] : Array.Empty<AnalyticsEvent>(),
        .. call.Has("DAU") ? [new AnalyticsEvent("day_played", now, 0, "{}")] : Array.Empty<AnalyticsEvent>(),
        .. call.Parts("AdImpressions").Select(view => new AnalyticsEvent("ad_view", now, 0, Keep(view.Json, "AdType", "Source"))),
        .. call.Parts("IAPLogs").Select(sale => new AnalyticsEvent("purchase", now, sale.Number("MSRPPennies") / 100.0, Keep(sale.Json, "Package"))),
        .. call.Parts("SubscriptionLogs").Select(sale => new AnalyticsEvent(
            "subscription", now, sale.Number("FreeDays") > 0 ? 0 : sale.Number("MSRPPennies") / 100.0, Keep(sale.Json, "Package", "FreeDays", "DurationDays"))),
    ];

    private static double Money(ServiceCall call, string key) =>
        call.Json.TryGetProperty(key, out var value) && value.ValueKind == JsonValueKind.Number && value.TryGetDouble(out double dollars) && dollars is > 0 and < 10_000 ? dollars : 0;

    private static string ReadProperties(JsonElement json) =>
        json.TryGetProperty("Properties", out var properties) && properties.ValueKind == JsonValueKind.Object && properties.GetRawText() is { Length: <= MaxPropertiesLength } text ? text : "{}";

    /// <summary>Returns a JSON object that contains only the given members.</summary>
    private static string Keep(JsonElement json, params ReadOnlySpan<string> keys)
    {
        var kept = new List<string>();
        foreach (string key in keys)
        {
            if (json.TryGetProperty(key, out var value) && value.GetRawText() is { Length: <= MaxNameLength } text)
            {
                kept.Add($"\"{key}\":{text}");
            }
        }

        return $"{{{string.Join(',', kept)}}}";
    }
}
