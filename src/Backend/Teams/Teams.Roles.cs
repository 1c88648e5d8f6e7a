using System.Collections.Concurrent;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

// Removed members who must apply to come back, and the replacement of leaders who no longer play.
internal sealed partial class Teams
{
    /// <summary>How long removed members need an officer's approval to join the team again.</summary>
    private const int SecondsAway = 4 * SecondsPerWeek;

    /// <summary>A leader who is away for this long is replaced.</summary>
    private const int SecondsToLead = 10 * 86_400;

    private readonly ConcurrentQueue<(long TeamId, long PlayerId)> _successors = [];

    public void SendAway(SqliteConnection connection, long playerId, long teamId)
    {
        Leave(connection, playerId);
        connection.Run("INSERT OR REPLACE INTO team_removals VALUES ($player, $team, $now)", ("$player", playerId), ("$team", teamId), ("$now", Now));
    }

    /// <summary>Returns the teams from which a player was recently removed.</summary>
    public List<long> FindClosed(SqliteConnection connection, long playerId) => connection.ReadAll(
        row => row.GetInt64(0), "SELECT team_id FROM team_removals WHERE player_id = $player AND removed_on > $since",
        ("$player", playerId), ("$since", Now - SecondsAway));

    /// <summary>Returns the members who have automatically become leaders since the last call.</summary>
    public List<(long TeamId, long PlayerId)> TakeSuccessors() => TakeAll(_successors);

    /// <summary>Chooses the next leader. Members who still play come first, then officers, then those who joined earliest.</summary>
    private void ChooseLeader(SqliteConnection connection, long teamId, long now)
    {
        long next = connection.ReadNumber(
            """
            SELECT members.player_id FROM team_members members LEFT JOIN profiles USING (player_id)
            WHERE members.team_id = $team ORDER BY COALESCE(last_seen, 0) > $lost DESC, role DESC, joined_on, members.player_id LIMIT 1
            """,
            ("$team", teamId), ("$lost", TimeOff.FindStart(connection, now, SecondsToLead)))!.Value;
        SetRole(connection, next, TeamRole.Leader);
        _successors.Enqueue((teamId, next));
    }

    /// <summary>
    /// Replaces leaders who no longer play, because a team needs one to accept members and to change its settings. If no member plays any more,
    /// nothing changes.
    /// </summary>
    private void ReplaceLostLeaders(SqliteConnection connection, long now)
    {
        foreach (var leader in connection.ReadAll(
            ReadMember,
            """
            SELECT leaders.player_id, leaders.team_id, leaders.role, leaders.joined_on FROM team_members leaders JOIN profiles USING (player_id)
            WHERE leaders.role = 2 AND last_seen <= $lost AND EXISTS (SELECT 1 FROM team_members others JOIN profiles active USING (player_id)
                WHERE others.team_id = leaders.team_id AND active.last_seen > $lost) LIMIT $count
            """,
            ("$lost", TimeOff.FindStart(connection, now, SecondsToLead)), ("$count", ClearedAtOnce)))
        {
            SetRole(connection, leader.PlayerId, TeamRole.Officer);
            ChooseLeader(connection, leader.TeamId, now);
        }
    }

    private static List<(long TeamId, long PlayerId)> TakeAll(ConcurrentQueue<(long TeamId, long PlayerId)> waiting)
    {
        var taken = new List<(long TeamId, long PlayerId)>();
        while (waiting.TryDequeue(out var member))
        {
            taken.Add(member);
        }

        return taken;
    }
}
