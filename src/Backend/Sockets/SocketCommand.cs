using System.Text.Json;

namespace Studio.Backend;

/// <summary>What a player's game asks over its socket. Who asks is known from the socket, whatever the frame says.</summary>
/// <param name="Player">Whose game it is.</param>
/// <param name="Type">What is wanted.</param>
/// <param name="RequestId">The answer repeats it.</param>
/// <param name="Target">The room that it is about, if any.</param>
/// <param name="Body">The arguments.</param>
internal sealed record SocketCommand(SessionOwner Player, string Type, string RequestId, string Target, ServiceCall Body)
{
    /// <summary>Gives null for what is no command.</summary>
    public static SocketCommand? Read(SessionOwner player, ReadOnlySpan<byte> frame)
    {
        try
        {
            var envelope = new ServiceCall("", JsonSerializer.Deserialize<JsonElement>(frame), "");
            string type = envelope.Text("CommandType");
            var payload = JsonSerializer.Deserialize<JsonElement>(envelope.Text("Payload"));
            return payload.ValueKind == JsonValueKind.Object
                ? new(player, type, envelope.Text("RequestId"), envelope.Text("Target"), new ServiceCall(type, payload, ""))
                : null;
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            return null;
        }
    }
}
