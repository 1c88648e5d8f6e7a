using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Stores the links that players share, and how often they have been sent.</summary>
internal sealed class ShareLinks : IPlayerData
{
    private const int MaxPerPlayer = 100;
    private const int ClearedAtOnce = 100;

    /// <summary>The maximum number of different ways of sending that are counted for a link. Games only have a few.</summary>
    private const int MaxSources = 10;

    /// <summary>Returns null if the link doesn't exist or has expired.</summary>
    public ShareLink? Find(SqliteConnection connection, string linkId, long now) => connection.ReadOne(
        row => new ShareLink(linkId, row.GetInt64(0), row.GetString(1), row.GetBoolean(2), row.GetInt64(3), row.GetInt64(4)),
        "SELECT player_id, text, is_app_link, created_on, expires_on FROM share_links WHERE link_id = $link AND expires_on > $now", ("$link", linkId), ("$now", now));

    /// <summary>Stores a link. If the player has too many, the oldest are deleted.</summary>
    public void Add(SqliteConnection connection, ShareLink link)
    {
        connection.Run(
            "INSERT INTO share_links VALUES ($link, $player, $text, $app, $created, $expires)",
            ("$link", link.LinkId), ("$player", link.PlayerId), ("$text", link.Text), ("$app", link.IsAppLink), ("$created", link.CreatedOn), ("$expires", link.ExpiresOn));
        Delete(
            connection,
            """
            player_id = $player AND (expires_on <= $value
                OR link_id NOT IN (SELECT link_id FROM share_links WHERE player_id = $player ORDER BY created_on DESC, rowid DESC LIMIT $limit))
            """,
            link.PlayerId, link.CreatedOn);
    }

    public void NoteSend(SqliteConnection connection, string linkId, string source) => connection.Run(
        """
        INSERT INTO share_link_sends SELECT $link, $source, 1
        WHERE (SELECT COUNT(*) FROM share_link_sends WHERE link_id = $link AND source <> $source) < $limit ON CONFLICT DO UPDATE SET count = count + 1
        """,
        ("$link", linkId), ("$source", source), ("$limit", MaxSources));

    public void Forget(SqliteConnection connection, long playerId) => Delete(connection, "player_id = $player", playerId, 0);

    /// <summary>Deletes expired links. Links are stored in the order of their creation, and all have the same lifetime.</summary>
    public bool Clear(SqliteConnection connection, long now)
    {
        var old = connection.ReadAll(
            row => row.GetString(0),
            "SELECT link_id FROM share_links WHERE rowid < (SELECT MIN(rowid) FROM share_links) + $count AND expires_on <= $now", ("$count", ClearedAtOnce), ("$now", now));
        foreach (string link in old)
        {
            connection.Run("DELETE FROM share_link_sends WHERE link_id = $link", ("$link", link));
            connection.Run("DELETE FROM share_links WHERE link_id = $link", ("$link", link));
        }

        return old.Count > 0;
    }

    private static void Delete(SqliteConnection connection, string condition, long playerId, long value)
    {
        connection.Run(
            $"DELETE FROM share_link_sends WHERE link_id IN (SELECT link_id FROM share_links WHERE {condition})",
            ("$player", playerId), ("$value", value), ("$limit", MaxPerPlayer));
        connection.Run($"DELETE FROM share_links WHERE {condition}", ("$player", playerId), ("$value", value), ("$limit", MaxPerPlayer));
    }
}
