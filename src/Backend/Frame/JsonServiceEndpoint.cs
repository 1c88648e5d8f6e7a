using System.Buffers;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Mvc;

namespace Studio.Backend;

/// <summary>Handles the requests of all JSON services. The address contains the action, and the body its arguments.</summary>
internal static class JsonServiceEndpoint
{
    private const int MaxBodyBytes = 256 << 10;

    /// <param name="path">The path of the service.</param>
    /// <param name="isSigned">
    /// True if games sign their requests with the setting "RequestSigningKey". All games contain this key, so it only proves that a request is
    /// complete.
    /// </param>
    public static void MapService<T>(this WebApplication app, string path, bool isSigned = false) where T : IJsonService
    {
        byte[]? key = isSigned && app.Configuration["RequestSigningKey"] is { } setting ? Encoding.ASCII.GetBytes(":" + setting) : null;
        var address = app.Services.GetRequiredService<PublicAddress>();
        app.MapPost(path, async context =>
        {
            using var body = new PooledBytes();
            using var json = await Read(context.Request, body, key);
            var call = json is null ? null : new ServiceCall(ReadAction(context.Request.Query), json.RootElement, address.Of(context.Request))
            {
                FindFingerprint = () => ReadFingerprint(context.Request, body.Written.Span[..^(key?.Length ?? 0)]),
                Sender = context.Connection.RemoteIpAddress,
            };
            await Reply(context, call, app.Services.GetRequiredService<T>());
        }).WithMetadata(new RequestSizeLimitAttribute(MaxBodyBytes));
    }

    /// <summary>Reads a request. Returns null if its body isn't a JSON object or doesn't match the signature.</summary>
    /// <param name="request">The request, whose body is read to the end.</param>
    /// <param name="body">Receives the text, on which the returned document is based, followed by the key.</param>
    /// <param name="signingKey">The key, or null if requests aren't signed.</param>
    public static async Task<JsonDocument?> Read(HttpRequest request, PooledBytes body, byte[]? signingKey)
    {
        while (await request.Body.ReadAsync(body.GetMemory()) is > 0 and var count)
        {
            body.Advance(count);
        }

        int length = body.Written.Length;
        if (signingKey is not null)
        {
            body.Write(signingKey);
            if (Convert.ToHexString(MD5.HashData(body.Written.Span)) != request.Headers["Session-Id"].ToString())
            {
                return null;
            }
        }

        return ServiceCall.Open(body.Written[..length]);
    }

    /// <summary>Some actions have a second argument with the actual action, such as "MatchAction".</summary>
    private static string ReadAction(IQueryCollection query) =>
        string.Join('/', query.Where(argument => argument.Key.EndsWith("Action", StringComparison.Ordinal)).OrderBy(argument => argument.Key.Length)
            .Select(argument => argument.Value.ToString()));

    /// <summary>Games add a unique number to each request, and keep it when they repeat the request.</summary>
    private static byte[] ReadFingerprint(HttpRequest request, ReadOnlySpan<byte> body)
    {
        string number = request.Query["__cb"].ToString();
        if (number.Length == 0)
        {
            return [];
        }

        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData([.. Encoding.UTF8.GetBytes(request.QueryString.Value!), 0]);
        hash.AppendData(body);
        return hash.GetHashAndReset();
    }

    private static async Task Reply(HttpContext context, ServiceCall? call, IJsonService service)
    {
        JsonObject reply;
        try
        {
            reply = call is null ? throw new RefusedException(ErrorCodes.UnreadableRequest) : await service.Answer(call);
            reply["Successful"] ??= true;
            reply["ErrorCode"] ??= 0;
        }
        catch (RefusedException refusal)
        {
            reply = new() { ["Successful"] = false, ["ErrorCode"] = refusal.ErrorCode };
        }

        using var body = new PooledBytes();
        using (var writer = new Utf8JsonWriter(body, RawJson.Writing))
        {
            reply.WriteTo(writer);
        }

        await Transfer.Answer(context, body.Written, "application/json");
    }
}
