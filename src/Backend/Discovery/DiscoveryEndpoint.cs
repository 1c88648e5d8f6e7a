using System.Globalization;
using Google.Protobuf;

namespace Studio.Backend;

/// <summary>Answers the first question of every game that starts.</summary>
internal static class DiscoveryEndpoint
{
    public static void MapDiscovery(this WebApplication app) => app.MapGet("/Discover", (HttpRequest request, DiscoveryService discovery) =>
        long.TryParse(request.Query["AppId"], CultureInfo.InvariantCulture, out long appId)
        && discovery.Discover(appId, $"{request.Scheme}://{request.Host}", request.HttpContext.Connection.RemoteIpAddress?.ToString() ?? "") is { } reply
            ? Results.Text(JsonFormatter.Default.Format(reply), "application/json")
            : Results.NotFound());
}
