using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.Mvc;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// Receives analytics from games. Status 204 means that the batch is stored, even if it was sent before; 400 that it is invalid and must not be sent
/// again; any other status that the game must retry later.
/// </summary>
internal sealed class AnalyticsEndpoint(AnalyticsStore store, DataFolder folder, ReportLimits limits, Sessions sessions, TimeProvider time)
{
    private const int MaxBytes = 1 << 20;

    /// <summary>Limits the number of events that an account can report: a week's worth at once, then as many as normal play produces.</summary>
    private readonly Attempts _events = new(20_000, TimeSpan.FromSeconds(0.5), time);

    public static void Map(WebApplication app) =>
        app.MapPost("/Analytics", (HttpRequest request, AnalyticsEndpoint endpoint) => endpoint.Post(request)).WithMetadata(new RequestSizeLimitAttribute(MaxBytes));

    private async Task<IResult> Post(HttpRequest request)
    {
        using var body = new PooledBytes();
        using var json = await JsonServiceEndpoint.Read(request, body, signingKey: null);
        var now = time.GetUtcNow();
        var call = json is null ? null : new ServiceCall(request.Query["Action"].ToString(), json.RootElement, "")
        {
            FindFingerprint = () => SHA256.HashData([.. Encoding.UTF8.GetBytes(request.QueryString.Value!), .. body.Written.Span]),
        };
        if (call is null || AnalyticsBatch.Read(call, now) is not { } batch)
        {
            return Results.BadRequest();
        }

        string owner = call.Text("Owner");
        long playerId = owner.Length > 0 ? sessions.FindReporter(owner) ?? 0 : FindSender() ?? 0;
        if (owner.Length > 0 && playerId == 0)
        {
            // The session in which these events were recorded has ended. They are still accepted if the same player is signed in again.
            if (FindSender() is not { } sender)
            {
                return Results.Unauthorized();
            }

            if (sender != call.Number("Player"))
            {
                // The account has been deleted, with all its analytics.
                return Results.NoContent();
            }

            playerId = sender;
        }

        string who = playerId > 0 ? playerId.ToString(CultureInfo.InvariantCulture) : SenderAttempts.NameOf(request.HttpContext.Connection.RemoteIpAddress);
        if (!_events.Take(who, batch.Events.Count + 1) || !limits.Take(request.HttpContext.Connection.RemoteIpAddress, playerId, body.Written.Length))
        {
            return Results.StatusCode(StatusCodes.Status429TooManyRequests);
        }

        if (!folder.HasRoom)
        {
            return Results.StatusCode(StatusCodes.Status503ServiceUnavailable);
        }

        try
        {
            await store.Add(batch, playerId, now.ToUnixTimeSeconds());
            return Results.NoContent();
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            return Results.StatusCode(StatusCodes.Status503ServiceUnavailable);
        }

        long? FindSender() => sessions.Find(call.Text("GameSessionToken"), call.Text("UserSessionToken"))?.PlayerId;
    }
}
