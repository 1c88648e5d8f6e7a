using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// Announces in a team's chat who has joined, left or become the leader, and notifies players if others have done this to them. Each reader's game
/// provides the text.
/// </summary>
internal sealed class TeamNews(Profiles profiles, ChatHistory history, ChatRooms rooms, Pushes pushes, Notifications notifications, TimeProvider time)
{
    public const string Joined = "guild_news_joined";
    public const string Left = "guild_news_left";
    public const string Removed = "guild_news_removed";
    public const string Leads = "guild_news_leads";

    /// <param name="connection">The transaction to which the announcement belongs.</param>
    /// <param name="news">The key of the text.</param>
    /// <param name="playerId">The player whom the announcement is about.</param>
    /// <returns>An action that sends the announcement to the members. Run it after the transaction is committed.</returns>
    public Action Write(SqliteConnection connection, long teamId, string news, long playerId)
    {
        string name = profiles.FindAll(connection, [playerId]).FirstOrDefault()?.PlainName ?? "?";
        string room = TeamRecord.RoomOf(teamId);
        var message = new JsonObject
        {
            ["UniqueId"] = Guid.NewGuid().ToString(),
            ["MessageType"] = "TeamUpdate",
            ["MessageSubType"] = "",
            ["SentBy"] = 0,
            ["SentOn"] = time.GetUtcNow().ToUnixTimeSeconds(),
            ["RoomId"] = room,
            ["Language"] = "en-US",
            ["Format"] = "",
            ["Text"] = name,
            ["LocBlob"] = new JsonObject
            {
                ["key"] = new JsonObject { ["key"] = news },
                ["substitutions"] = new JsonObject { ["playerName"] = new JsonObject { ["literal"] = name } },
            }.ToJsonString(),
        };
        history.Add(connection, message, isShown: true, about: playerId);
        return () => pushes.Send(new("NewMessage", message), rooms.FindPlayers(room));
    }

    /// <param name="by">The player who has caused the change, or 0 if it was automatic.</param>
    public void Notify(TeamRecord team, string news, long playerId, long by = 0) =>
        notifications.Send(new(news, playerId, by) { Team = team.PlainName });
}
