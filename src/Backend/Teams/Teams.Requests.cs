using Microsoft.Data.Sqlite;

namespace Studio.Backend;

// The members' requests for help.
internal sealed partial class Teams
{
    /// <summary>How long members can claim the rewards for a request.</summary>
    private const int SecondsToClaim = 1_209_600;

    /// <summary>How long rewards are kept while a player has no team, and how long they can then be claimed in the next team.</summary>
    private const int SecondsWithoutTeam = 180 * 86_400;

    private const int SecondsInNextTeam = 604_800;

    /// <summary>How long a game can request a reward again if the response was lost.</summary>
    private const int SecondsToMiss = 259_200;

    private const int ClearedAtOnce = 100;

    private const string SelectRequest = "SELECT request_id, player_id, team_id, type, posted_on, expires_on, meta FROM team_requests";

    public void AddRequest(SqliteConnection connection, HelpRequest request) => connection.Run(
        "INSERT INTO team_requests VALUES ($id, $player, $team, $type, $posted, $expires, $meta)",
        ("$id", request.RequestId), ("$player", request.PlayerId), ("$team", request.TeamId), ("$type", request.Type), ("$posted", request.PostedOn),
        ("$expires", request.ExpiresOn), ("$meta", request.Meta));

    public HelpRequest? FindRequest(SqliteConnection connection, string requestId) =>
        WithHelps(connection, connection.ReadAll(ReadRequest, $"{SelectRequest} WHERE request_id = $id", ("$id", requestId))).FirstOrDefault();

    /// <summary>
    /// Returns the requests with which members can still help. For the given player, also returns requests for which the player has received help, or
    /// recently given it, because the game may not have received the reward yet.
    /// </summary>
    public List<HelpRequest> FindOpenRequests(SqliteConnection connection, long teamId, long playerId) => WithHelps(connection, connection.ReadAll(
        ReadRequest,
        $"""
        {SelectRequest} WHERE team_id = $team AND posted_on > $since
            AND (expires_on > $now OR EXISTS (SELECT 1 FROM team_helps helps WHERE helps.request_id = team_requests.request_id
                AND (team_requests.player_id = $player OR (helps.player_id = $player AND helped_on > $lately))))
        ORDER BY posted_on
        """,
        ("$team", teamId), ("$since", Now - SecondsToClaim), ("$now", Now), ("$player", playerId), ("$lately", Now - SecondsToMiss)));

    public void AddHelp(SqliteConnection connection, string requestId, Help help) => connection.Run(
        "INSERT INTO team_helps (request_id, player_id, helped_on, meta) VALUES ($id, $player, $now, $meta)",
        ("$id", requestId), ("$player", help.PlayerId), ("$now", help.HelpedOn), ("$meta", help.Meta));

    public void Claim(SqliteConnection connection, string requestId, long helperId) =>
        connection.Run("UPDATE team_helps SET is_claimed = 1 WHERE request_id = $id AND player_id = $player", ("$id", requestId), ("$player", helperId));

    /// <summary>Returns the times at which a player has asked for a kind of help since the given time.</summary>
    public List<long> FindAsked(SqliteConnection connection, long playerId, string type, long since) => connection.ReadAll(
        row => row.GetInt64(0), "SELECT posted_on FROM team_requests WHERE player_id = $player AND posted_on BETWEEN $since AND $now AND type = $type ORDER BY posted_on",
        ("$player", playerId), ("$type", type), ("$since", since), ("$now", Now));

    /// <summary>Returns the times at which a player has given a kind of help since the given time.</summary>
    public List<long> FindHelped(SqliteConnection connection, long playerId, string type, long since) => connection.ReadAll(
        row => row.GetInt64(0),
        """
        SELECT helped_on FROM team_helps helps JOIN team_requests USING (request_id)
        WHERE helps.player_id = $player AND helped_on BETWEEN $since AND $now AND type = $type ORDER BY helped_on
        """,
        ("$player", playerId), ("$type", type), ("$since", since), ("$now", Now));

    /// <summary>Moves the player's requests to the new team, and leaves enough time to claim their rewards.</summary>
    private void TakeRequestsAlong(SqliteConnection connection, long playerId, long teamId)
    {
        connection.Run(
            """
            UPDATE team_helps SET helped_on = MAX(helped_on, $since)
            WHERE NOT is_claimed AND request_id IN (SELECT request_id FROM team_requests WHERE player_id = $player)
            """,
            ("$player", playerId), ("$since", Now - SecondsInNextTeam));
        connection.Run(
            "UPDATE team_requests SET team_id = $team, posted_on = MAX(posted_on, $since) WHERE player_id = $player",
            ("$team", teamId), ("$player", playerId), ("$since", Now - SecondsInNextTeam));
    }

    private static bool ClearRequests(SqliteConnection connection, long now)
    {
        var old = connection.ReadAll(
            row => row.GetString(0),
            """
            SELECT request_id FROM team_requests requests WHERE posted_on <= $before AND (posted_on <= $long
                OR EXISTS (SELECT 1 FROM team_members members WHERE members.player_id = requests.player_id)
                OR NOT EXISTS (SELECT 1 FROM team_helps helps WHERE helps.request_id = requests.request_id AND NOT is_claimed)) LIMIT $count
            """,
            ("$before", now - SecondsToClaim), ("$long", now - SecondsWithoutTeam), ("$count", ClearedAtOnce));
        foreach (string id in old)
        {
            connection.Run("DELETE FROM team_helps WHERE request_id = $id", ("$id", id));
            connection.Run("DELETE FROM team_requests WHERE request_id = $id", ("$id", id));
        }

        return old.Count > 0;
    }

    /// <summary>
    /// Removes the player's texts, but keeps the records of who has asked and helped. Otherwise, others could bypass the limits with accounts that
    /// are created and deleted again.
    /// </summary>
    private void ForgetRequests(SqliteConnection connection, long playerId)
    {
        connection.Run("UPDATE team_helps SET meta = '' WHERE player_id = $player", ("$player", playerId));
        connection.Run("UPDATE team_requests SET meta = '', expires_on = MIN(expires_on, $now) WHERE player_id = $player", ("$player", playerId), ("$now", Now));
    }

    private static List<HelpRequest> WithHelps(SqliteConnection connection, List<HelpRequest> requests)
    {
        foreach (var request in requests)
        {
            request.Helps.AddRange(connection.ReadAll(
                row => new Help(row.GetInt64(0), row.GetInt64(1), row.GetString(2), row.GetBoolean(3)),
                "SELECT player_id, helped_on, meta, is_claimed FROM team_helps WHERE request_id = $id ORDER BY helped_on", ("$id", request.RequestId)));
        }

        return requests;
    }

    private static HelpRequest ReadRequest(SqliteDataReader row) =>
        new(row.GetString(0), row.GetInt64(1), row.GetInt64(2), row.GetString(3), row.GetInt64(4), row.GetInt64(5), row.GetString(6));
}
