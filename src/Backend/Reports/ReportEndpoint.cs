/*
 * Takes in two kinds of reports, traces as JSON and log entries as forms, and passes them to
 * Reports. Both handlers run inside Limit, which first compares the announced length with what the
 * sender's address has left, then runs the handler, and finally counts the bytes of the request.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.Mvc;

namespace Studio.Backend;

/// <summary>Receives traces and log entries. Games ignore the responses.</summary>
internal static class ReportEndpoint
{
    private const int MaxBytes = 4 << 20;
    /// <summary>
    /// A repeated name makes parsing fail with a JsonException, which AddTrace answers with a bad
    /// request.
    /// </summary>
    private static readonly JsonDocumentOptions _options = new() { AllowDuplicateProperties = false };

    public static void MapReports(this WebApplication app)
    {
        var limit = new RequestSizeLimitAttribute(MaxBytes);
        app.MapPost("/Trace", AddTrace).WithMetadata(limit);
        app.MapPost("/inputs/{customer}/tag/{tag}", AddLogLine).WithMetadata(limit).DisableAntiforgery();
    }

    /// <summary>Limits the reports of each network address, because they need no sign-in. Invalid reports count as well.</summary>
    private static async Task<IResult> Limit(HttpRequest request, ReportLimits limits, Func<Task<IResult>> take)
    {
        var sender = request.HttpContext.Connection.RemoteIpAddress;
        // A request that doesn't announce its length is taken to be as long as allowed: 4 MiB,
        // which ReportLimits measures as 1 + 4096 = 4097 units.
        if (!limits.Has(sender, request.ContentLength ?? MaxBytes))
        {
            return Results.StatusCode(StatusCodes.Status429TooManyRequests);
        }

        try
        {
            return await take();
        }
        finally
        {
            // Runs even if the handler throws. The result isn't needed, because the report has
            // already been dealt with by now. With 0 as the player, only the address is charged.
            limits.Take(sender, playerId: 0, request.HttpContext.Features.GetRequiredFeature<Transfer>().Bytes);
        }
    }

    private static Task<IResult> AddTrace(HttpRequest request, Reports reports, ReportLimits limits, Sessions sessions) => Limit(request, limits, async () =>
    {
        try
        {
            if (await JsonNode.ParseAsync(request.Body, documentOptions: _options) is not JsonObject report)
            {
                return Results.BadRequest();
            }

            // Removes the tokens, so that nobody who reads the reports can act as the player.
            string gameToken = Take(report, "GameSessionToken");
            string userToken = Take(report, "UserSessionToken");
            report["Action"] = request.Query["Action"].ToString();
            // Set after parsing, so it replaces a value of this name that the game has sent. It is
            // null if no session is found for the tokens.
            report["VerifiedPlayerId"] = sessions.Find(gameToken, userToken)?.PlayerId;
            reports.Add(Reports.Trace, report);
            return Results.NoContent();
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            return Results.BadRequest();
        }
    });

    private static Task<IResult> AddLogLine(
        string customer, HttpRequest request, Reports reports, ReportLimits limits, IConfiguration configuration) => Limit(request, limits, async () =>
    {
        // Without this setting, the customer in the path isn't compared with anything.
        if (configuration["LogCustomer"] is { } expected && expected != customer)
        {
            return Results.Unauthorized();
        }

        if (!request.HasFormContentType)
        {
            return Results.BadRequest();
        }

        try
        {
            var form = await request.ReadFormAsync();
            // A field with several values becomes one text, in which they are separated by commas.
            reports.Add(Reports.Logs, new JsonObject(form.Select(field => KeyValuePair.Create(field.Key, (JsonNode?)field.Value.ToString()))));
            return Results.NoContent();
        }
        catch (Exception e) when (e is InvalidDataException or IOException and not BadHttpRequestException)
        {
            // Only unreadable forms and broken transfers end here. A BadHttpRequestException is an
            // IOException too, but passes through and keeps its own status, such as 413 for a body
            // above the size limit.
            return Results.BadRequest();
        }
    });

    private static string Take(JsonObject report, string key)
    {
        // A value that isn't a string counts as empty, but is removed from the report all the
        // same.
        string text = report[key] is JsonValue value && value.TryGetValue(out string? found) ? found : "";
        report.Remove(key);
        return text;
    }
}
