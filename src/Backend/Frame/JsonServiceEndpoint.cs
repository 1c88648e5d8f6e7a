using System.Text.Json;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Mvc;

namespace Studio.Backend;

/// <summary>The one frame of the services that speak JSON: the action stands in the address, its arguments in the body.</summary>
internal static class JsonServiceEndpoint
{
    private const int _maxBodyBytes = 256 << 10;

    public static void MapService<T>(this WebApplication app, string path) where T : IJsonService =>
        app.MapPost(path, async (HttpRequest request, T service) => Reply(await Read(request), service))
            .WithMetadata(new RequestSizeLimitAttribute(_maxBodyBytes));

    /// <summary>Gives null for a body that is no JSON object.</summary>
    public static async Task<ServiceCall?> Read(HttpRequest request)
    {
        try
        {
            var body = await JsonSerializer.DeserializeAsync<JsonElement>(request.Body, cancellationToken: request.HttpContext.RequestAborted);
            return body.ValueKind == JsonValueKind.Object
                ? new ServiceCall(request.Query["Action"].ToString(), body, $"{request.Scheme}://{request.Host}")
                : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static IResult Reply(ServiceCall? call, IJsonService service)
    {
        var reply = new JsonObject { ["Successful"] = true, ["ErrorCode"] = 0 };
        try
        {
            var answer = call is null ? throw new RefusedException(ErrorCodes.UnreadableRequest) : service.Answer(call);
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

        return Results.Text(reply.ToJsonString(), "application/json");
    }
}
