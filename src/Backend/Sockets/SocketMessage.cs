using System.Text.Json.Nodes;

namespace Studio.Backend;

/// <summary>What the services tell a game over its socket.</summary>
/// <param name="Type">The kind of message, by which games read the rest.</param>
/// <param name="RequestId">The command that it answers; empty for news.</param>
internal sealed record SocketMessage(string Type, JsonObject Payload, string RequestId = "")
{
    /// <summary>News of a record that the game keeps a copy of: it then asks for the new one.</summary>
    /// <param name="subject">The kind of record, such as "Match" or "Team".</param>
    /// <param name="data">Which one, or what the game needs to know of it.</param>
    /// <param name="now">In Unix seconds.</param>
    public static SocketMessage Update(string subject, string data, long now, long sentBy = 0) => new("NewMessage", new()
    {
        ["UniqueId"] = Guid.NewGuid().ToString(),
        ["MessageType"] = "DataUpdate",
        ["SentBy"] = sentBy,
        ["SentOn"] = now,
        ["GameMetaData"] = data,
        ["Subject"] = subject,
    });

    /// <summary>The frame that games read: the payload travels as a text.</summary>
    public byte[] ToFrame(long now) => RawJson.Write(new JsonObject
    {
        ["RequestId"] = RequestId,
        ["MessageType"] = Type,
        ["SentOn"] = now,
        ["Payload"] = System.Text.Encoding.UTF8.GetString(RawJson.Write(Payload)),
    });
}
