using System.Text.Json;
using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// Stores who takes part in which event, and with how many points. In team events, all of a player's points count for the team for which the player
/// last earned some.
/// </summary>
internal sealed class Events(EventCalendar calendar, EventBots bots) : IPlayerData
{
    /// <summary>The leaderboard of players who join when the event is already closed.</summary>
    private const int NoBoard = -1;

    /// <summary>The number of places on a leaderboard.</summary>
    private const int Places = 50;

    /// <summary>More unsettled events than any player record contains.</summary>
    private const int MostUnsettled = 100;

    private const int ClearedAtOnce = 5000;

    /// <summary>
    /// To win with a team, players must have earned at least this share of its members' average points. Otherwise, anyone could join the best team in
    /// the last minutes.
    /// </summary>
    private const double LeastShare = 0.2;

    /// <summary>Returns the events and the player's progress, which games request at their start.</summary>
    public JsonObject ToJson(SqliteConnection connection, SocialCall call)
    {
        var unsettled = call.Body.Numbers("UnsettledEvents").Take(MostUnsettled).ToHashSet();
        var joined = FindJoined(connection, call.PlayerId, call.Now, unsettled);
        var journeys = unsettled.Select(calendar.Find).OfType<TimedEvent>()
            .Where(timed => timed.Series.IsJourney && timed.HasBegun(call.Now) && !EventCalendar.IsForgotten(timed, call.Now));
        var told = joined.Select(entry => entry.Event).Concat(journeys).UnionBy(calendar.FindCurrent(call.Now), timed => timed.Id);
        return new()
        {
            ["MyEventState"] = Tell(connection, call.PlayerId, joined),
            ["Catalog"] = new JsonObject { ["ActiveEvents"] = new JsonArray([.. told.Select(timed => timed.ToJson())]) },
        };
    }

    /// <summary>Registers a player for events in general.</summary>
    public void Register(SqliteConnection connection, long playerId) =>
        connection.Run("INSERT INTO event_guests VALUES ($player) ON CONFLICT DO NOTHING", ("$player", playerId));

    public void Join(SqliteConnection connection, TimedEvent timed, long playerId, long now) => connection.Run(
        "INSERT INTO event_players (event_id, player_id, joined_on, team_id) VALUES ($event, $player, $now, $group) ON CONFLICT DO NOTHING",
        ("$event", timed.Id), ("$player", playerId), ("$now", now), ("$group", timed.IsClosed(now) ? NoBoard : timed.Series.HasBoards ? FindFreeBoard(connection, timed) : 0));

    public EventEntry? Find(SqliteConnection connection, TimedEvent timed, long playerId) => connection.ReadOne(
        row => Read(timed, row), "SELECT * FROM event_players WHERE event_id = $event AND player_id = $player", ("$event", timed.Id), ("$player", playerId));

    /// <summary>
    /// Adds points, once for each receipt, and returns the player's points. If only the best result counts, the amount is a result. Once the event is
    /// closed, the result is stored separately and no longer changes the leaderboard.
    /// </summary>
    public static int AddPoints(SqliteConnection connection, EventEntry entry, long groupId, int amount, string receipt, long now)
    {
        var timed = entry.Event;
        if (timed.IsClosed(now))
        {
            connection.Run(
                $"UPDATE event_players SET late_points = MAX(late_points, $points), {Receipts.Keep} WHERE event_id = $event AND player_id = $player AND {Receipts.IsNew}",
                ("$points", amount), ("$receipt", receipt), ("$event", timed.Id), ("$player", entry.PlayerId));
            return entry.Points;
        }

        int points = timed.Series.IsForBest ? Math.Max(entry.Points, amount) : (int)Math.Min((long)entry.Points + amount, int.MaxValue);
        int counted = connection.Run(
            $"""
            UPDATE event_players SET points = $points, team_id = $team, scored_on = $now, {Receipts.Keep}
            WHERE event_id = $event AND player_id = $player AND {Receipts.IsNew}
            """,
            ("$points", points), ("$team", groupId), ("$now", now), ("$receipt", receipt), ("$event", timed.Id), ("$player", entry.PlayerId));
        if (counted == 0)
        {
            return entry.Points;
        }

        if (timed.Series.IsForTeams)
        {
            AddToTeam(connection, timed, entry.GroupId, -entry.Points);
            AddToTeam(connection, timed, groupId, points);
        }

        return points;
    }

    /// <summary>Updates the player's points in the event that adds up the best results of a series.</summary>
    public void SumBests(SqliteConnection connection, (TimedEvent Total, long First, long End) bests, long playerId, long now)
    {
        Join(connection, bests.Total, playerId, now);
        connection.Run(
            """
            UPDATE event_players SET points = best.points, scored_on = $now
            FROM (SELECT SUM(MAX(points, late_points)) AS points FROM event_players WHERE player_id = $player AND event_id >= $first AND event_id < $end) best
            WHERE event_id = $event AND player_id = $player AND event_players.points <> best.points
            """,
            ("$event", bests.Total.Id), ("$player", playerId), ("$first", bests.First), ("$end", bests.End), ("$now", now));
    }

    /// <summary>Returns the leaderboard of a player, best first. If the player hasn't joined, returns the one with free places.</summary>
    public List<EventPlace> FindBoard(SqliteConnection connection, TimedEvent timed, long playerId, long now)
    {
        long board = Find(connection, timed, playerId)?.GroupId ?? FindFreeBoard(connection, timed);
        return
        [
            .. FindPlayers(connection, timed, board)
                .Concat(bots.FindAtBoard(timed, board, Places - CountPlayers(connection, timed, board), now)).OrderByDescending(place => place.Points),
        ];
    }

    /// <summary>Returns the best players of a team, the best teams, and the team's position among all teams, starting at 0.</summary>
    /// <param name="teamId">0 if the player has no team; the position is then -1.</param>
    public (List<EventPlace> Players, List<EventPlace> Teams, int Position) Rank(SqliteConnection connection, TimedEvent timed, long teamId, long now)
    {
        var inTeams = bots.FindTeams(connection, timed, now);
        var (teams, position) = RankTeams(connection, timed, teamId, inTeams);
        return ([.. FindPlayers(connection, timed, teamId).Concat(inTeams.GetValueOrDefault(teamId) ?? []).OrderByDescending(place => place.Points).Take(Places)], teams, position);
    }

    /// <summary>Returns the points that a member currently needs to win with the team.</summary>
    public long FindLeastPoints(SqliteConnection connection, TimedEvent timed, long teamId, long now)
    {
        var inTeam = bots.FindTeams(connection, timed, now).GetValueOrDefault(teamId) ?? [];
        var (points, players) = connection.ReadOne(
            row => Tuple.Create(row.GetInt64(0), row.GetInt64(1)),
            "SELECT COALESCE(SUM(points), 0), COUNT(*) FROM event_players INDEXED BY event_players_by_team WHERE event_id = $event AND team_id = $team AND points > 0",
            ("$event", timed.Id), ("$team", teamId))!;
        return (long)Math.Ceiling(LeastShare * (points + inTeam.Sum(place => place.Points)) / Math.Max(1, players + inTeam.Count));
    }

    /// <summary>
    /// Returns the final position of a player or of the player's team, and the prize. The position is fixed with the first request. Players without
    /// points, or with too few for a share in the team's prize, have no position. In solo events, all prizes that were reached but not claimed are
    /// returned as one.
    /// </summary>
    public (int Position, EventPrize? Prize) Claim(SqliteConnection connection, EventEntry entry, long now)
    {
        var timed = entry.Event;
        connection.Run(
            "UPDATE event_players SET asked_on = $now WHERE event_id = $event AND player_id = $player AND asked_on = 0",
            ("$now", now), ("$event", timed.Id), ("$player", entry.PlayerId));
        if (timed.Series.IsSolo)
        {
            var reached = entry.PrizesToTake.ToList();
            return (-1, reached.Count > 0 ? reached[^1] with { Gems = reached.Sum(prize => prize.Gems) } : null);
        }

        int position = entry.Position ?? (entry.Points == 0 || (timed.Series.IsForTeams && entry.Points < FindLeastPoints(connection, timed, entry.GroupId, now)) ? -1
            : timed.Series.HasBoards ? FindBoard(connection, timed, entry.PlayerId, now).FindIndex(place => place.Id == entry.PlayerId)
            : RankTeams(connection, timed, entry.GroupId, bots.FindTeams(connection, timed, now)).Position);
        connection.Run(
            "UPDATE event_players SET position = $position WHERE event_id = $event AND player_id = $player",
            ("$position", position), ("$event", timed.Id), ("$player", entry.PlayerId));
        return (position, timed.Series.IsPaidByGames ? null : Array.Find(timed.Series.Prizes, prize => prize.First <= position && position <= prize.Last));
    }

    /// <summary>Marks a threshold prize as claimed. Returns false if the player hasn't reached it. Steps start at 1.</summary>
    public static bool ClaimStep(SqliteConnection connection, EventEntry entry, int step)
    {
        if (!entry.Event.Series.IsSolo || step < 1 || step > entry.Event.Series.Prizes.Length || entry.Points < entry.Event.Series.Prizes[step - 1].Last)
        {
            return false;
        }

        connection.Run(
            "UPDATE event_players SET steps = MAX(steps, $step) WHERE event_id = $event AND player_id = $player",
            ("$step", step), ("$event", entry.Event.Id), ("$player", entry.PlayerId));
        return true;
    }

    /// <summary>Returns the player's progress in all events, in the format that games read.</summary>
    public JsonObject Tell(SqliteConnection connection, long playerId, long now) => Tell(connection, playerId, FindJoined(connection, playerId, now, []));

    private static JsonObject Tell(SqliteConnection connection, long playerId, List<EventEntry> joined) => new()
    {
        ["Registered"] = connection.ReadNumber("SELECT 1 FROM event_guests WHERE player_id = $player", ("$player", playerId)) is not null,
        ["ParticipantId"] = playerId,
        ["PlayerId"] = playerId,
        ["ActiveEventState"] = new JsonArray([.. joined.Select(entry => new JsonObject
        {
            ["EventId"] = entry.Event.Id,
            ["RegisteredOn"] = entry.JoinedOn,
            ["Scores"] = new JsonObject { [entry.Event.Series.ScoreName] = entry.Points },
            ["HighestThresholdClaimed"] = entry.Steps,
        })]),
    };

    public void Forget(SqliteConnection connection, long playerId)
    {
        connection.Run("DELETE FROM event_players WHERE player_id = $player", ("$player", playerId));
        connection.Run("DELETE FROM event_guests WHERE player_id = $player", ("$player", playerId));
    }

    public bool Clear(SqliteConnection connection, long now)
    {
        foreach (var (first, end) in calendar.FindForgotten(now))
        {
            connection.Run("DELETE FROM event_teams WHERE event_id >= $first AND event_id < $end", ("$first", first), ("$end", end));
        }

        // Once an event is long over, no more points are counted, so the receipts can be deleted. They are most of the data of a player's entry.
        return calendar.FindForgotten(now).Any(events => ClearSome("DELETE FROM event_players", "event_players WHERE", events))
            || calendar.FindLongOver(now).Any(events => ClearSome(
                "UPDATE event_players SET receipts = ''", "event_players INDEXED BY event_players_with_receipts WHERE receipts <> '' AND", events));

        bool ClearSome(string change, string rows, (long First, long End) events) => connection.Run(
            $"""
            {change} WHERE (event_id, player_id) IN (
                SELECT event_id, player_id FROM {rows} event_id >= $first AND event_id < $end LIMIT $count)
            """,
            ("$first", events.First), ("$end", events.End), ("$count", ClearedAtOnce)) > 0;
    }

    /// <summary>Returns the player's entries in the events of the last weeks, and in older ones with a pending prize.</summary>
    /// <param name="unsettled">The events that the player's game reports as not settled.</param>
    private List<EventEntry> FindJoined(SqliteConnection connection, long playerId, long now, HashSet<long> unsettled)
    {
        // Filters by id first, which only reads the index: a player may have hundreds of old entries.
        var asked = connection.ReadAll(row => row.GetInt64(0), "SELECT event_id FROM event_players WHERE player_id = $player", ("$player", playerId))
            .Where(id => calendar.Find(id) is { } timed && !EventCalendar.IsForgotten(timed, now)
                && (timed.Series.PaysLate || unsettled.Contains(id) || !EventCalendar.IsLongOver(timed, now)));
        return
        [
            .. connection.ReadAll(
                row => Read(calendar.Find(row.GetInt64(0))!, row),
                "SELECT * FROM event_players WHERE player_id = $player AND event_id IN (SELECT value FROM json_each($events)) ORDER BY event_id",
                ("$player", playerId), ("$events", JsonSerializer.Serialize(asked)))
                .Where(entry => !EventCalendar.IsLongOver(entry.Event, now) || unsettled.Contains(entry.Event.Id) || entry.OwesPrize(now)),
        ];
    }

    private static EventEntry Read(TimedEvent timed, SqliteDataReader row) =>
        new(timed, row.GetInt64(1), row.GetInt64(2), row.GetInt64(3), row.GetInt32(4), row.IsDBNull(6) ? null : row.GetInt32(6), row.GetInt32(8), row.GetInt64(10));

    private static void AddToTeam(SqliteConnection connection, TimedEvent timed, long teamId, int amount)
    {
        if (amount != 0)
        {
            connection.Run(
                "INSERT INTO event_teams VALUES ($event, $team, $amount) ON CONFLICT DO UPDATE SET points = points + $amount",
                ("$event", timed.Id), ("$team", teamId), ("$amount", amount));
        }
    }

    private static List<EventPlace> FindPlayers(SqliteConnection connection, TimedEvent timed, long groupId) => connection.ReadAll(
        row => new EventPlace(row.GetInt64(0), row.GetInt64(1)),
        """
        SELECT player_id, points FROM event_players INDEXED BY event_players_by_team
        WHERE event_id = $event AND team_id = $team AND points > 0 ORDER BY points DESC, scored_on LIMIT $places
        """,
        ("$event", timed.Id), ("$team", groupId), ("$places", Places));

    /// <summary>Returns the leaderboard with free places. They are filled one after another, starting at 1.</summary>
    private static long FindFreeBoard(SqliteConnection connection, TimedEvent timed)
    {
        long last = connection.ReadNumber("SELECT MAX(team_id) FROM event_players WHERE event_id = $event AND team_id > 0", ("$event", timed.Id)) ?? 1;
        return CountPlayers(connection, timed, last) < Places ? last : last + 1;
    }

    private static int CountPlayers(SqliteConnection connection, TimedEvent timed, long board) => (int)connection.ReadNumber(
        "SELECT COUNT(*) FROM event_players WHERE event_id = $event AND team_id = $board", ("$event", timed.Id), ("$board", board))!.Value;

    private static (List<EventPlace> Teams, int Position) RankTeams(
        SqliteConnection connection, TimedEvent timed, long teamId, Dictionary<long, List<EventPlace>> inTeams)
    {
        var withBots = inTeams.ToDictionary(team => team.Key, team => team.Value.Sum(place => place.Points) + (FindPoints(connection, timed, team.Key) ?? 0));
        var teams = FindBest(connection, timed, withBots);
        int position = teamId == 0 ? -1 : teams.FindIndex(place => place.Id == teamId);
        if (teamId > 0 && position is < 0 or >= Places)
        {
            // The team is far down, or no longer exists.
            long points = withBots.GetValueOrDefault(teamId) is > 0 and var known ? known : FindPoints(connection, timed, teamId) ?? 0;
            position = withBots.Count(place => place.Value > points) + (int)connection.ReadNumber(
                """
                SELECT COUNT(*) FROM event_teams JOIN teams USING (team_id)
                WHERE event_id = $event AND points > $points AND team_id NOT IN (SELECT value FROM json_each($bots))
                """,
                ("$event", timed.Id), ("$points", points), ("$bots", JsonSerializer.Serialize(withBots.Keys)))!.Value;
        }

        return ([.. teams.Take(Places)], position);
    }

    private static long? FindPoints(SqliteConnection connection, TimedEvent timed, long teamId) => connection.ReadNumber(
        "SELECT points FROM event_teams WHERE event_id = $event AND team_id = $team", ("$event", timed.Id), ("$team", teamId));

    /// <summary>Returns the best teams, and all teams with bots. Teams that no longer exist are left out.</summary>
    private static List<EventPlace> FindBest(SqliteConnection connection, TimedEvent timed, Dictionary<long, long> withBots) =>
    [
        .. connection.ReadAll(
            row => new EventPlace(row.GetInt64(0), row.GetInt64(1)),
            """
            SELECT team_id, points FROM event_teams WHERE event_id = $event AND points > 0 AND EXISTS (SELECT 1 FROM teams WHERE teams.team_id = event_teams.team_id)
            ORDER BY points DESC LIMIT $places
            """,
            ("$event", timed.Id), ("$places", Places))
            .Where(place => !withBots.ContainsKey(place.Id))
            .Concat(withBots.Where(team => team.Value > 0).Select(team => new EventPlace(team.Key, team.Value)))
            .OrderByDescending(place => place.Points).ThenBy(place => place.Id),
    ];
}
