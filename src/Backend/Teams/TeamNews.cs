using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// Writes into a team's chat who has come, who has gone and who leads it now, and tells those to whom others have done that. Each reader's
/// game finds the words.
/// </summary>
internal sealed class TeamNews(Profiles profiles, ChatHistory history, ChatRooms rooms, Pushes pushes, Notifications notifications, TimeProvider time)
{
    public const string Joined = "guild_news_joined";
    public const string Left = "guild_news_left";
    public const string Removed = "guild_news_removed";
    public const string Leads = "guild_news_leads";

    /// <param name="connection">The change that it belongs to.</param>
    /// <param name="news">The key of the text.</param>
    /// <param name="playerId">Whom it is about.</param>
    /// <returns>Lets the members hear it, when it is kept.</returns>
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

    /// <param name="by">Whose doing it is; 0 for nobody's.</param>
    public void Notify(TeamRecord team, string news, long playerId, long by = 0) =>
        notifications.Send(new(news, playerId, by) { Team = team.PlainName });
}
