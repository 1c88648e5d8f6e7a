/*
 * Serves single files at signed addresses. Both handlers first open the address and check that its
 * session hasn't ended, then apply the limits. An upload of a save runs inside TakeOvers.Upload,
 * so that a device taking over waits for it. Store reads the body, counts its real length, and
 * leaves it to Blobs.Write to decide whether this session may still save.
 */
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.Mvc;

namespace Studio.Backend;

/// <summary>
/// Handles reading and writing of files at signed addresses. Status 403 must only be used if nothing is stored yet, because the game then starts with
/// a new player record.
/// </summary>
internal static class BlobEndpoint
{
    public static void MapBlobs(this WebApplication app)
    {
        app.MapGet(SignedUrls.Path, Get);
        app.MapPut(SignedUrls.Path, Put).WithMetadata(new RequestSizeLimitAttribute(BlobKey.MostBytes));
    }

    private static async Task<IResult> Get(HttpContext context, SignedUrls urls, Sessions sessions, Blobs blobs, FileLimits limits)
    {
        if (urls.Open(context.Request, isForWriting: false) is not var (blob, sessionId) || sessions.HasEnded(sessionId))
        {
            return Results.Unauthorized();
        }

        if (blobs.Measure(blob) is not { } length)
        {
            return Results.StatusCode(StatusCodes.Status403Forbidden);
        }

        // The file can be deleted between Measure and Fetch. That also gives 429 and not 403, so
        // the game doesn't start a new record.
        if (!limits.MayFetch(context.Connection.RemoteIpAddress, length) || await blobs.Fetch(blob, context.RequestAborted) is not { } content)
        {
            return Results.StatusCode(StatusCodes.Status429TooManyRequests);
        }

        await Transfer.Answer(context, content, "application/binary");
        return Results.Empty;
    }

    private static async Task<IResult> Put(HttpRequest request, SignedUrls urls, Sessions sessions, Blobs blobs, FileLimits limits, TakeOvers takeOvers)
    {
        if (urls.Open(request, isForWriting: true) is not var (blob, sessionId) || sessions.HasEnded(sessionId))
        {
            return Results.Unauthorized();
        }

        // The body hasn't been read yet, so this goes by the announced length. Without one, the
        // maximum for this kind of file is assumed.
        if (!limits.MaySend(blob, request.HttpContext.Connection.RemoteIpAddress, Math.Min(request.ContentLength ?? blob.MaxBytes, blob.MaxBytes)) || blobs.IsTooMuchOfNewcomers(blob))
        {
            return Results.StatusCode(StatusCodes.Status429TooManyRequests);
        }

        return blob.Name == BlobKey.Save
            ? await takeOvers.Upload(blob.PlayerId, () => Store(request, blob, sessionId, blobs, limits))
            : await Store(request, blob, sessionId, blobs, limits);
    }

    private static async Task<IResult> Store(HttpRequest request, BlobKey blob, long sessionId, Blobs blobs, FileLimits limits)
    {
        // The route allows 16 MB for every kind, and this lowers it to 1 MB for all but saves. It
        // must come before the first read, after which the limit can't be changed.
        request.HttpContext.Features.GetRequiredFeature<IHttpMaxRequestBodySizeFeature>().MaxRequestBodySize = blob.MaxBytes;

        using var body = new MemoryStream();
        await request.Body.CopyToAsync(body);
        if (!limits.MayStore(blob, request.HttpContext.Connection.RemoteIpAddress, body.Length))
        {
            return Results.StatusCode(StatusCodes.Status429TooManyRequests);
        }

        byte[]? content = blob.Name == Picture.BlobName ? Picture.Clean(body.ToArray()) : body.ToArray();
        if (content is not { Length: > 0 })
        {
            return Results.BadRequest();
        }

        // Write returns false if another session has opened the player's storage since, which the
        // game sees as 409.
        return await blobs.Write(blob, content, sessionId) ? Results.NoContent() : Results.Conflict();
    }
}
