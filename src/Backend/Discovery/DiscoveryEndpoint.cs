/*
 * Maps GET requests for /Discover to DiscoveryService, passing on the app id from the query, the
 * public address for the request and the caller's IP address.
 */
namespace Studio.Backend;

/// <summary>Answers the first request that each game sends when it starts.</summary>
internal static class DiscoveryEndpoint
{
    public static void MapDiscovery(this WebApplication app) => app.MapGet("/Discover", context =>
    {
        var request = context.Request;
        string? reply = app.Services.GetRequiredService<DiscoveryService>().Discover(
            request.Query["AppId"], app.Services.GetRequiredService<PublicAddress>().Of(request), context.Connection.RemoteIpAddress?.ToString() ?? "");
        // Discover returns null for an unknown app, which becomes a 404.
        return (reply is null ? Results.NotFound() : Results.Text(reply, "application/json")).ExecuteAsync(context);
    });
}
