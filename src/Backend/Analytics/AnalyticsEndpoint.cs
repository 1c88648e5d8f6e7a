using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.Mvc;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// Takes what games report of the play. Status 204 says that it is kept, also when it comes again; 400 that nobody can ever read it; any other
/// that the game has to send it again later.
/// </summary>
internal sealed class AnalyticsEndpoint(AnalyticsStore store, DataFolder folder, ReportLimits limits, Sessions sessions, TimeProvider time)
{
    private const int MaxBytes = 1 << 20;

    /// <summary>How many events an account can report: a week's worth at once, and then as many as play brings.</summary>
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
            // That session was ended, by a new password or after a month. Its player can still say that it was his.
            if (FindSender() is not { } sender)
            {
                return Results.Unauthorized();
            }

            if (sender != call.Number("Player"))
            {
                // The account is gone, and with it all that it has told.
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
