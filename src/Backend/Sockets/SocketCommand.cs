using System.Text;

namespace Studio.Backend;

/// <summary>What a player's game asks over its socket. Who asks is known from the socket, whatever the frame says.</summary>
/// <param name="RequestId">The answer repeats it.</param>
internal sealed record SocketCommand(SessionOwner Player, string Type, string RequestId, ServiceCall Body)
{
    /// <summary>Gives null for what is no command.</summary>
    public static SocketCommand? Read(SessionOwner player, ReadOnlyMemory<byte> frame)
    {
        if (ServiceCall.Parse(frame) is not { } read)
        {
            return null;
        }

        var envelope = new ServiceCall("", read, "");
        string type = envelope.Text("CommandType");
        return ServiceCall.Parse(Encoding.UTF8.GetBytes(envelope.Text("Payload"))) is { } payload
            ? new(player, type, envelope.Text("RequestId"), new ServiceCall(type, payload, ""))
            : null;
    }
}
