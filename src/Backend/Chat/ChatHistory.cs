using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Stores the messages of the chat rooms, in the format that games read.</summary>
internal sealed class ChatHistory : IPlayerData
{
    private const int MaxKept = 200;

    /// <summary>News have a limit of their own, so that a player who keeps joining and leaving can't displace the messages of others.</summary>
    private const int MaxNews = 30;

    /// <summary>Returns the latest messages of a room, oldest first.</summary>
    public List<JsonNode?> Find(SqliteConnection connection, string roomId, int count) => connection.ReadAll(
        row => JsonNode.Parse(row.GetString(0)),
        """
        SELECT message FROM chat_messages WHERE message_key IN
            (SELECT message_key FROM chat_messages WHERE room_id = $room AND is_shown AND NOT is_news ORDER BY message_key DESC LIMIT $count)
            OR (room_id = $room AND is_news) ORDER BY message_key
        """,
        ("$room", roomId), ("$count", count));

    /// <summary>Returns the number of messages that a player has sent in the last minute, in all rooms.</summary>
    public long Count(SqliteConnection connection, long playerId, long now) => connection.ReadNumber(
        "SELECT COUNT(*) FROM chat_messages WHERE sent_by = $player AND sent_on > $since AND sent_on <= $now",
        ("$player", playerId), ("$since", now - ChatLimits.SecondsPerMinute), ("$now", now))!.Value;

    /// <summary>Stores a message. Returns false if the room already had it.</summary>
    /// <param name="message">The message in the format that games read.</param>
    /// <param name="isShown">True if players who join later see the message.</param>
    /// <param name="about">For news: the player whom they are about. They are deleted together with that player.</param>
    public bool Add(SqliteConnection connection, JsonObject message, bool isShown, long about = 0)
    {
        string room = message["RoomId"]!.GetValue<string>();
        int added = connection.Run(
            """
            INSERT INTO chat_messages (room_id, unique_id, sent_by, sent_on, is_shown, message, is_news) VALUES ($room, $id, $player, $now, $shown, $message, $news)
            ON CONFLICT DO NOTHING
            """,
            ("$room", room), ("$id", message["UniqueId"]!.GetValue<string>()), ("$player", about > 0 ? about : message["SentBy"]!.GetValue<long>()),
            ("$now", message["SentOn"]!.GetValue<long>()), ("$shown", isShown), ("$message", message.ToJsonString()), ("$news", about > 0));
        connection.Run(
            """
            DELETE FROM chat_messages WHERE room_id = $room AND is_news = $news AND message_key <=
                (SELECT message_key FROM chat_messages WHERE room_id = $room AND is_news = $news ORDER BY message_key DESC LIMIT 1 OFFSET $kept)
            """,
            ("$room", room), ("$news", about > 0), ("$kept", about > 0 ? MaxNews : MaxKept));
        return added > 0;
    }

    public void Clear(SqliteConnection connection, string roomId) => connection.Run("DELETE FROM chat_messages WHERE room_id = $room", ("$room", roomId));

    public void Forget(SqliteConnection connection, long playerId) => connection.Run("DELETE FROM chat_messages WHERE sent_by = $player", ("$player", playerId));
}
