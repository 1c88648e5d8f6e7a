using System.Text.Json.Nodes;

namespace Studio.Backend;

/// <summary>A message from the services to a game.</summary>
/// <param name="Type">The kind of message, which determines its content.</param>
/// <param name="RequestId">The id of the command that this message answers, or empty.</param>
internal sealed record SocketMessage(string Type, JsonObject Payload, string RequestId = "")
{
    /// <summary>Creates a message that a record has changed. Games with a copy of the record then request the new version.</summary>
    /// <param name="subject">The kind of record, such as "Match" or "Team".</param>
    /// <param name="data">The record's id, or other data that the game needs.</param>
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

    /// <summary>Returns the frame in the format that games read, with the payload as a string.</summary>
    public byte[] ToFrame(long now) => RawJson.Write(new JsonObject
    {
        ["RequestId"] = RequestId,
        ["MessageType"] = Type,
        ["SentOn"] = now,
        ["Payload"] = System.Text.Encoding.UTF8.GetString(RawJson.Write(Payload)),
    });
}
