using System.Buffers;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Mvc;

namespace Studio.Backend;

/// <summary>The one frame of the services that speak JSON: the action stands in the address, its arguments in the body.</summary>
internal static class JsonServiceEndpoint
{
    private const int MaxBodyBytes = 256 << 10;

    /// <param name="path">Where games find this one.</param>
    /// <param name="isSigned">
    /// Games sign their requests with the setting "RequestSigningKey". All of them hold it, so it only tells that a request is whole.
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

    /// <summary>Gives null for a body that is no JSON object, or not the one that was signed.</summary>
    /// <param name="request">Its body is read to the end.</param>
    /// <param name="body">Takes the text, which the JSON is read from, and the key behind it.</param>
    /// <param name="signingKey">Null where requests aren't signed.</param>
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

    /// <summary>The actions of a family have a second argument for what is wanted, such as "MatchAction".</summary>
    private static string ReadAction(IQueryCollection query) =>
        string.Join('/', query.Where(argument => argument.Key.EndsWith("Action", StringComparison.Ordinal)).OrderBy(argument => argument.Key.Length)
            .Select(argument => argument.Value.ToString()));

    /// <summary>Games give each request a number of its own and keep it when they repeat one.</summary>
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
