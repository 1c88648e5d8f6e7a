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
        string? key = isSigned ? app.Configuration["RequestSigningKey"] : null;
        var address = app.Services.GetRequiredService<PublicAddress>();
        app.MapPost(path, async context => await Reply(context.Response, await Read(context.Request, address, key), app.Services.GetRequiredService<T>()))
            .WithMetadata(new RequestSizeLimitAttribute(MaxBodyBytes));
    }

    /// <summary>Gives null for a body that is no JSON object, or not the one that was signed.</summary>
    private static async Task<ServiceCall?> Read(HttpRequest request, PublicAddress address, string? signingKey)
    {
        byte[] key = Encoding.ASCII.GetBytes(":" + signingKey);
        using var stream = new MemoryStream((int)Math.Clamp(request.ContentLength ?? 0, 0, MaxBodyBytes) + key.Length);
        await request.Body.CopyToAsync(stream);
        int length = (int)stream.Length;
        stream.Write(key);
        var signed = stream.GetBuffer().AsMemory(0, (int)stream.Length);
        var body = signed[..length];
        return ServiceCall.Parse(body.Span) is { } json && (signingKey is null || Convert.ToHexString(MD5.HashData(signed.Span)) == request.Headers["Session-Id"].ToString())
            ? new ServiceCall(ReadAction(request.Query), json, address.Of(request))
            {
                FindFingerprint = () => ReadFingerprint(request, body.Span),
                Sender = request.HttpContext.Connection.RemoteIpAddress,
            }
            : null;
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

    private static async Task Reply(HttpResponse response, ServiceCall? call, IJsonService service)
    {
        var reply = new JsonObject { ["Successful"] = true, ["ErrorCode"] = 0 };
        try
        {
            var answer = call is null ? throw new RefusedException(ErrorCodes.UnreadableRequest) : await service.Answer(call);
            foreach (var (key, value) in answer.ToArray())
            {
                answer.Remove(key);
                reply[key] = value;
            }
        }
        catch (RefusedException refusal)
        {
            reply["Successful"] = false;
            reply["ErrorCode"] = refusal.ErrorCode;
        }

        using var body = new PooledBytes();
        using (var writer = new Utf8JsonWriter(body, RawJson.Writing))
        {
            reply.WriteTo(writer);
        }

        response.ContentType = "application/json";
        response.ContentLength = body.Written.Length;
        await response.Body.WriteAsync(body.Written);
    }
}
