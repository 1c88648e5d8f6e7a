using System.Collections.Concurrent;
using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Stores the teams, their members, the players who have applied, and the members' requests for help.</summary>
internal sealed partial class Teams(TeamSettings settings, Profiles profiles, Bots bots, ChatHistory history, TimeProvider time) : IPlayerData
{
    private const int SecondsPerWeek = 604_800;
    private const int SecondsPerHour = 3600;

    /// <summary>Counts the members who have played in the last week. Bots always count.</summary>
    private const string CountActive = """
        (SELECT COUNT(*) FROM team_members members LEFT JOIN profiles USING (player_id) WHERE members.team_id = teams.team_id AND COALESCE(last_seen, $now) > $now - 604800)
        """;

    /// <summary>The time after which an unanswered application expires.</summary>
    private const int SecondsToAnswer = SecondsPerWeek;

    /// <summary>The time after which a refused player can apply again.</summary>
    private const int SecondsOfRest = 86_400;

    /// <summary>If a team has fewer free places than this, inactive members are removed.</summary>
    private const int FewPlaces = 5;

    private const string Columns = """
        SELECT team_id, name, emblem, language, min_level, join_policy, renamed_on, member_count,
            (SELECT MIN(COALESCE(SUM(COALESCE(profiles.level, json_extract($levels, '$."' || members.player_id || '"'))), 0), 2147483647)
                FROM team_members members LEFT JOIN profiles USING (player_id) WHERE members.team_id = teams.team_id),
            (SELECT COUNT(*) FROM team_requests requests WHERE requests.team_id = teams.team_id AND posted_on > $week)
        """;

    /// <summary>The levels of the bots, which have no profiles in the database.</summary>
    private readonly string _botLevels = JsonSerializer.Serialize(bots.All.ToDictionary(bot => bot.Key, bot => bot.Value.Level));

    private readonly ConcurrentQueue<(long TeamId, long PlayerId)> _left = [];

    private long _countedOn;

    private long Now => time.GetUtcNow().ToUnixTimeSeconds();

    public TeamRecord? Find(SqliteConnection connection, long teamId) => FindAll(connection, [teamId]).FirstOrDefault();

    public List<TeamRecord> FindAll(SqliteConnection connection, IEnumerable<long> teamIds) => connection.ReadAll(
        Read, $"{Columns} FROM teams WHERE team_id IN (SELECT value FROM json_each($teams))",
        ("$week", Now - SecondsPerWeek), ("$levels", _botLevels), ("$teams", JsonSerializer.Serialize(teamIds)));

    /// <summary>Finds teams by a part of their names, ignoring accents and case.</summary>
    public List<TeamRecord> Search(SqliteConnection connection, string term, int count, int offset) => Profiles.Fold(term.Trim()) is not { Length: > 0 } wanted
        ? []
        : FindPage(
            connection, "instr(search_name, $wanted) > 0", "instr(search_name, $wanted) = 1 DESC, length(search_name), team_id", count, offset, ("$wanted", wanted));

    /// <summary>
    /// Finds teams with free places for players of the given level. Those in the player's language are first, then those with the most active
    /// members.
    /// </summary>
    public List<TeamRecord> FindOpen(SqliteConnection connection, int level, string language, int capacity, int count, int offset) => FindPage(
        connection, "min_level <= $level AND member_count < $capacity", "language = $language DESC, active_count DESC, team_id", count, offset,
        ("$level", level), ("$capacity", capacity), ("$language", language));

    /// <summary>Selects the page first, so that totals are computed only for the teams on it.</summary>
    private List<TeamRecord> FindPage(
        SqliteConnection connection, string condition, string order, int count, int offset, params ReadOnlySpan<(string Name, object? Value)> parameters) => connection.ReadAll(
        Read, $"{Columns} FROM (SELECT * FROM teams WHERE {condition} ORDER BY {order} LIMIT $count OFFSET $offset) AS teams ORDER BY {order}",
        [("$week", Now - SecondsPerWeek), ("$levels", _botLevels), ("$count", count), ("$offset", offset), .. parameters]);

    public bool IsTaken(SqliteConnection connection, string name, long teamId) => connection.ReadNumber(
        "SELECT 1 FROM teams WHERE search_name = $search AND team_id <> $team", ("$search", Profiles.Fold(name)), ("$team", teamId)) is not null;

    /// <summary>Creates a team without members, and returns its id.</summary>
    public long Add(SqliteConnection connection)
    {
        connection.Run("INSERT INTO teams (name, search_name, emblem, language, min_level, join_policy, renamed_on) VALUES ('', '', '', '', 0, 0, 0)");
        return connection.ReadNumber("SELECT last_insert_rowid()")!.Value;
    }

    public void Save(SqliteConnection connection, TeamRecord team)
    {
        connection.Run(
            """
            UPDATE teams SET name = $name, search_name = $search, emblem = $emblem, language = $language, min_level = $level, join_policy = $policy,
                renamed_on = $renamed WHERE team_id = $team
            """,
            ("$team", team.TeamId), ("$name", team.Name), ("$search", Profiles.Fold(team.Name)), ("$emblem", team.Emblem), ("$language", team.Language),
            ("$level", team.MinLevel), ("$policy", team.JoinPolicy), ("$renamed", team.RenamedOn));
        profiles.ShowEmblem(connection, team.TeamId, team.Emblem);
    }

    public TeamMember? FindMember(SqliteConnection connection, long playerId) => connection.ReadOne(
        ReadMember, "SELECT player_id, team_id, role, joined_on FROM team_members WHERE player_id = $player", ("$player", playerId));

    /// <summary>Returns the members of a team: the leader, then the officers, then the others, each group in the order of joining.</summary>
    public List<TeamMember> FindMembers(SqliteConnection connection, long teamId) => connection.ReadAll(
        ReadMember, "SELECT player_id, team_id, role, joined_on FROM team_members WHERE team_id = $team ORDER BY role DESC, joined_on, player_id", ("$team", teamId));

    /// <summary>Returns the bots of each team.</summary>
    public ILookup<long, TeamMember> FindBots(SqliteConnection connection) => connection.ReadAll(
        ReadMember,
        "SELECT player_id, team_id, role, joined_on FROM team_members WHERE player_id IN (SELECT CAST(key AS INTEGER) FROM json_each($levels))",
        ("$levels", _botLevels)).ToLookup(member => member.TeamId);

    /// <summary>
    /// Adds a player to a team, and withdraws the player's applications to other teams. Unclaimed rewards from the previous team are kept.
    /// </summary>
    public void Join(SqliteConnection connection, TeamRecord team, long playerId, TeamRole role, long? joinedOn = null)
    {
        connection.Run(
            "INSERT INTO team_members VALUES ($player, $team, $role, $now)", ("$player", playerId), ("$team", team.TeamId), ("$role", (int)role), ("$now", joinedOn ?? Now));
        connection.Run("DELETE FROM team_applicants WHERE player_id = $player", ("$player", playerId));
        connection.Run("DELETE FROM team_removals WHERE player_id = $player AND team_id = $team", ("$player", playerId), ("$team", team.TeamId));
        TakeRequestsAlong(connection, playerId, team.TeamId);
        CountMembers(connection, team.TeamId);
        profiles.SetTeam(connection, playerId, team.TeamId, team.Emblem);
    }

    public void SetRole(SqliteConnection connection, long playerId, TeamRole role) =>
        connection.Run("UPDATE team_members SET role = $role WHERE player_id = $player", ("$player", playerId), ("$role", (int)role));

    /// <summary>Removes a player from their team. The team closes when nobody is left; if the leader leaves, the next member takes over.</summary>
    public void Leave(SqliteConnection connection, long playerId)
    {
        if (FindMember(connection, playerId) is not { } member)
        {
            return;
        }

        connection.Run("DELETE FROM team_members WHERE player_id = $player", ("$player", playerId));
        CountMembers(connection, member.TeamId);
        profiles.SetTeam(connection, playerId, 0, "");
        if (FindMembers(connection, member.TeamId).Count == 0)
        {
            Close(connection, member.TeamId);
        }
        else if (member.Role == TeamRole.Leader)
        {
            ChooseLeader(connection, member.TeamId, Now);
        }
    }

    /// <summary>Returns false if the player had already applied.</summary>
    public bool Apply(SqliteConnection connection, long playerId, long teamId) => connection.Run(
        "INSERT INTO team_applicants (player_id, team_id, asked_on) VALUES ($player, $team, $now) ON CONFLICT DO UPDATE SET asked_on = $now, is_refused = 0 WHERE asked_on <= $lapsed",
        ("$player", playerId), ("$team", teamId), ("$now", Now), ("$lapsed", FindLapsed(connection, Now))) > 0;

    public List<long> FindApplicants(SqliteConnection connection, long teamId) => connection.ReadAll(
        row => row.GetInt64(0), "SELECT player_id FROM team_applicants WHERE team_id = $team AND asked_on > $lapsed AND NOT is_refused ORDER BY asked_on, player_id",
        ("$team", teamId), ("$lapsed", FindLapsed(connection, Now)));

    /// <summary>Returns the teams to which a player has applied.</summary>
    public List<long> FindAwaited(SqliteConnection connection, long playerId) => connection.ReadAll(
        row => row.GetInt64(0), "SELECT team_id FROM team_applicants WHERE player_id = $player AND asked_on > $lapsed",
        ("$player", playerId), ("$lapsed", FindLapsed(connection, Now)));

    /// <summary>Hides the request from the officers. The player still sees it as pending, and can apply again after a day.</summary>
    public void Refuse(SqliteConnection connection, long playerId, long teamId) => connection.Run(
        "UPDATE team_applicants SET is_refused = 1, asked_on = $asked WHERE player_id = $player AND team_id = $team AND NOT is_refused",
        ("$player", playerId), ("$team", teamId), ("$asked", FindLapsed(connection, Now) + SecondsOfRest));

    /// <summary>Deletes a player's application. Returns false if there was none.</summary>
    public bool Dismiss(SqliteConnection connection, long playerId, long teamId) =>
        connection.Run("DELETE FROM team_applicants WHERE player_id = $player AND team_id = $team", ("$player", playerId), ("$team", teamId)) > 0;

    public void Register(SqliteConnection connection, long playerId) =>
        connection.Run("INSERT INTO team_players VALUES ($player) ON CONFLICT DO NOTHING", ("$player", playerId));

    public bool IsRegistered(SqliteConnection connection, long playerId) =>
        connection.ReadNumber("SELECT 1 FROM team_players WHERE player_id = $player", ("$player", playerId)) is not null;

    public void Forget(SqliteConnection connection, long playerId)
    {
        if (FindMember(connection, playerId) is { } member)
        {
            _left.Enqueue((member.TeamId, playerId));
        }

        Leave(connection, playerId);
        connection.Run("DELETE FROM team_applicants WHERE player_id = $player", ("$player", playerId));
        connection.Run("DELETE FROM team_players WHERE player_id = $player", ("$player", playerId));
        connection.Run("DELETE FROM team_removals WHERE player_id = $player", ("$player", playerId));
        ForgetRequests(connection, playerId);
    }

    public bool Clear(SqliteConnection connection, long now)
    {
        connection.Run("DELETE FROM team_applicants WHERE asked_on <= $lapsed", ("$lapsed", FindLapsed(connection, now)));
        connection.Run("DELETE FROM team_removals WHERE removed_on <= $over", ("$over", now - SecondsAway));
        DismissIdle(connection, now);
        ReplaceLostLeaders(connection, now);
        if (Math.Abs(now - _countedOn) >= SecondsPerHour)
        {
            _countedOn = now;
            connection.Run($"UPDATE teams SET active_count = {CountActive} WHERE active_count <> {CountActive}", ("$now", now));
        }

        return ClearRequests(connection, now);
    }

    /// <summary>Returns the members who have been removed automatically since the last call.</summary>
    public List<(long TeamId, long PlayerId)> TakeLeft() => TakeAll(_left);

    /// <summary>
    /// Removes members of open teams who don't play, if the team needs their places. Players who have played on two days are never removed.
    /// </summary>
    private void DismissIdle(SqliteConnection connection, long now)
    {
        const string Count = "SELECT member_count FROM teams WHERE team_id = $team";
        int most = settings.MaxMembers - FewPlaces;
        foreach (var member in connection.ReadAll(
            ReadMember,
            $"""
            SELECT player_id, team_id, role, joined_on FROM team_members members JOIN teams USING (team_id)
            WHERE member_count > $most AND role = $member AND join_policy = $open AND NOT {Newcomers.KeepPlace("members.player_id", "joined_on")} ORDER BY joined_on
            """,
            [("$most", most), ("$member", (int)TeamRole.Member), ("$open", TeamRecord.OpenPolicy), .. Newcomers.FindLooks(connection, now)])
            .Where(member => !bots.All.ContainsKey(member.PlayerId)))
        {
            if (connection.ReadNumber(Count, ("$team", member.TeamId)) > most)
            {
                Leave(connection, member.PlayerId);
                _left.Enqueue((member.TeamId, member.PlayerId));
            }
        }
    }

    /// <summary>Returns the time before which applications have expired.</summary>
    private static long FindLapsed(SqliteConnection connection, long now) => TimeOff.FindStart(connection, now, SecondsToAnswer);

    private void CountMembers(SqliteConnection connection, long teamId) => connection.Run(
        $"UPDATE teams SET member_count = (SELECT COUNT(*) FROM team_members members WHERE members.team_id = teams.team_id), active_count = {CountActive} WHERE team_id = $team",
        ("$now", Now), ("$team", teamId));

    private void Close(SqliteConnection connection, long teamId)
    {
        connection.Run("DELETE FROM teams WHERE team_id = $team", ("$team", teamId));
        connection.Run("DELETE FROM team_applicants WHERE team_id = $team", ("$team", teamId));
        connection.Run("DELETE FROM team_removals WHERE team_id = $team", ("$team", teamId));
        history.Clear(connection, TeamRecord.RoomOf(teamId));
    }

    private static TeamRecord Read(SqliteDataReader row) =>
        new(row.GetInt64(0), row.GetString(1), row.GetString(2), row.GetString(3), row.GetInt32(4), row.GetInt32(5))
        {
            RenamedOn = row.GetInt64(6),
            MemberCount = row.GetInt32(7),
            ProgressionScore = row.GetInt32(8),
            RecentRequests = row.GetInt32(9),
        };

    private static TeamMember ReadMember(SqliteDataReader row) => new(row.GetInt64(0), row.GetInt64(1), (TeamRole)row.GetInt32(2), row.GetInt64(3));
}
