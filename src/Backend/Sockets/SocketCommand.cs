using System.Text;

namespace Studio.Backend;

/// <summary>A command from a player's game. The player is determined by the socket, not by the content of the frame.</summary>
/// <param name="RequestId">Repeated in the response.</param>
internal sealed record SocketCommand(SessionOwner Player, string Type, string RequestId, ServiceCall Body)
{
    /// <summary>Returns null if the frame isn't a valid command.</summary>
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
