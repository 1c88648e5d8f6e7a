using Microsoft.AspNetCore.Http.Features;

namespace Studio.Backend;

/// <summary>
/// Gives and takes files at signed addresses. Status 403 says that nothing is stored yet, and no more: a game that hears it begins
/// a new record.
/// </summary>
internal static class BlobEndpoint
{
    public static void MapBlobs(this WebApplication app)
    {
        app.MapGet(SignedUrls.Path, (HttpRequest request, SignedUrls urls, Sessions sessions, Blobs blobs) =>
            urls.Open(request, isForWriting: false) is not var (blob, sessionId) || sessions.HasEnded(sessionId) ? Results.Unauthorized()
            : blobs.Read(blob) is { } content ? Results.Bytes(content, "application/binary")
            : Results.StatusCode(StatusCodes.Status403Forbidden));
        app.MapPut(SignedUrls.Path, Put);
    }

    private static async Task<IResult> Put(HttpRequest request, SignedUrls urls, Sessions sessions, Blobs blobs, TakeOvers takeOvers)
    {
        if (urls.Open(request, isForWriting: true) is not var (blob, sessionId) || sessions.HasEnded(sessionId))
        {
            return Results.Unauthorized();
        }

        return blob.Name == BlobKey.Save
            ? await takeOvers.Upload(blob.PlayerId, () => Store(request, blob, sessionId, blobs))
            : await Store(request, blob, sessionId, blobs);
    }

    private static async Task<IResult> Store(HttpRequest request, BlobKey blob, long sessionId, Blobs blobs)
    {
        request.HttpContext.Features.GetRequiredFeature<IHttpMaxRequestBodySizeFeature>().MaxRequestBodySize = blob.MaxBytes;

        using var body = new MemoryStream();
        await request.Body.CopyToAsync(body);
        byte[]? content = blob.Name == Picture.BlobName ? Picture.Clean(body.ToArray()) : body.ToArray();
        if (content is not { Length: > 0 })
        {
            return Results.BadRequest();
        }

        return await blobs.Write(blob, content, sessionId) ? Results.NoContent() : Results.Conflict();
    }
}
