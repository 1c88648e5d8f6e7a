using Google.Protobuf;
using Microsoft.AspNetCore.Mvc;
using Studio.Game;

namespace Studio.Backend;

/// <summary>Takes batches of player commands, and answers with their results, both in their binary encoding.</summary>
internal static class CommandEndpoint
{
    private const string ContentType = "application/binary";
    private const int MaxBatchBytes = 1 << 20;

    public static void MapCommands(this WebApplication app) =>
        app.MapPost("/Command", Post).Accepts<byte[]>(ContentType).WithMetadata(new RequestSizeLimitAttribute(MaxBatchBytes));

    private static async Task<IResult> Post(HttpRequest request, Sessions sessions, CommandService commands)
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

        if (batch.Header is not { BatchId.Length: > 0 } header || batch.Commands.Count == 0 || batch.Commands.Any(command => command.Header is null))
        {
            return Results.BadRequest();
        }

        return sessions.Find(header.SessionToken, header.AccountSessionToken) is { IsLatest: true } owner
            ? Results.Bytes(await commands.Run(owner.PlayerId, batch), ContentType)
            : Results.Unauthorized();
    }
}
