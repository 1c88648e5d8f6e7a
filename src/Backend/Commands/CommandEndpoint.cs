/*
 * Turns a POST to /Command into one run of a batch: the body is parsed, its shape checked and the
 * session looked up, and only then does CommandService run it for the session's player. Malformed
 * input is answered with 400, and a session that is unknown or no longer the latest with 401, both
 * before CommandService is called.
 */
using Google.Protobuf;
using Microsoft.AspNetCore.Mvc;
using Studio.Game;

namespace Studio.Backend;

/// <summary>Receives batches of player commands and returns their results, both in binary encoding.</summary>
internal static class CommandEndpoint
{
    private const string ContentType = "application/binary";
    private const int MaxBatchBytes = 1 << 20;
    private const int MaxCommands = 1000;

    public static void MapCommands(this WebApplication app) =>
        app.MapPost("/Command", Post).Accepts<byte[]>(ContentType).WithMetadata(new RequestSizeLimitAttribute(MaxBatchBytes));

    private static async Task<IResult> Post(HttpRequest request, Sessions sessions, CommandService commands, PlayerTurns turns)
    {
        using var body = new MemoryStream();
        await request.Body.CopyToAsync(body);
        PlayerCommandBatch batch;
        try
        {
            batch = PlayerCommandBatch.Parser.ParseFrom(body.ToArray());
        }
        catch (InvalidProtocolBufferException)
        {
            return Results.BadRequest();
        }

        // CommandService reads the headers of the first and last command and recognizes a repeated
        // batch by its id, so none of these may be missing.
        if (batch.Header is not { BatchId.Length: > 0 } header || batch.Commands.Count is 0 or > MaxCommands || batch.Commands.Any(command => command.Header is null))
        {
            return Results.BadRequest();
        }

        if (sessions.Find(header.SessionToken, header.AccountSessionToken) is not { IsLatest: true } owner)
        {
            return Results.Unauthorized();
        }

        // Held until the method returns, thus until the response is written.
        using var turn = await turns.Wait(owner.PlayerId);
        await Transfer.Answer(request.HttpContext, await commands.Run(owner.PlayerId, batch), ContentType);
        return Results.Empty;
    }
}
