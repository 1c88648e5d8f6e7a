using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// Stores which players are in which league. Each season, players compete on leaderboards. A player joins the leaderboard of their tier that was
/// opened last. Its bots have points since the start of the season, even if it was opened later, so nobody can win by joining on the last evening.
/// </summary>
internal sealed partial class Leagues(LeagueSettings settings, LeagueBots bots, ServiceTime time) : IPlayerData
{
    /// <summary>Adds a new player to the lowest tier.</summary>
    public void Register(SqliteConnection connection, long playerId, long now)
    {
        connection.Run(
            "INSERT INTO league_players (player_id, tier) VALUES ($player, $tier) ON CONFLICT DO NOTHING", ("$player", playerId), ("$tier", settings.Tiers[0].Id));
        Enter(connection, playerId, now);
    }

    /// <summary>
    /// Called when a player is online. Closes seasons that have ended, and adds the player to a leaderboard of the current one. Returns null if the
    /// player isn't registered.
    /// </summary>
    public LeaguePlayer? Enter(SqliteConnection connection, long playerId, long now)
    {
        CloseEnded(connection, now);
        if (Find(connection, playerId, now) is { Group: null } player)
        {
            Place(connection, player, now);
        }

        return Find(connection, playerId, now);
    }

    /// <summary>Stores whether the player's leaderboards may contain bots.</summary>
    public void AllowBots(SqliteConnection connection, long playerId, bool isAllowed) => connection.Run(
        isAllowed ? "DELETE FROM league_purists WHERE player_id = $player" : "INSERT INTO league_purists VALUES ($player) ON CONFLICT DO NOTHING", ("$player", playerId));

    /// <summary>Adds points, once for each receipt. Returns false if they were already counted.</summary>
    public bool AddPoints(SqliteConnection connection, long playerId, int amount, string receipt, long now) => connection.Run(
        $"""
        UPDATE league_players SET points = MAX(points + $amount, 0), scored_on = $now, {Receipts.Keep}
        WHERE player_id = $player AND {Receipts.IsNew}
        """,
        ("$player", playerId), ("$amount", amount), ("$now", now), ("$receipt", receipt)) > 0;

    /// <summary>Returns the current leaderboard, best first.</summary>
    public List<LeaguePlace> FindTable(SqliteConnection connection, LeagueGroup group, long now) => Complete(
        group,
        connection.ReadAll(
            row => new LeaguePlace(row.GetInt64(0), row.GetInt32(1)),
            "SELECT player_id, points FROM league_players WHERE group_id = $group ORDER BY points DESC, scored_on, player_id", ("$group", group.GroupId)),
        Math.Min(now, settings.EndOf(group.Season)));

    /// <summary>Returns a player's leaderboard in the format that games read, or null if there is none.</summary>
    public JsonObject? ToJson(SqliteConnection connection, LeaguePlayer? player, long now) => player?.Group is { } group
        ? new() { ["EventId"] = group.GroupId, ["Scores"] = RawJson.From(Write(FindTable(connection, group, now))) }
        : null;

    /// <summary>Adds the league data that only the player may see to the player's own profile.</summary>
    public void Tell(SqliteConnection connection, SocialCall call, JsonObject profile)
    {
        if (Find(connection, call.PlayerId, call.Now) is { } player)
        {
            profile["LeagueSeason"] = FindSeason(connection, call.Now);
            profile["LeaguePoints"] = player.Points;
            profile["LeagueRewards"] = FindResults(connection, call.PlayerId);
        }
    }

    public void Forget(SqliteConnection connection, long playerId)
    {
        connection.Run("DELETE FROM league_players WHERE player_id = $player", ("$player", playerId));
        connection.Run("DELETE FROM league_results WHERE player_id = $player", ("$player", playerId));
        connection.Run("DELETE FROM league_purists WHERE player_id = $player", ("$player", playerId));
    }

    /// <summary>Returns true if <see cref="Enter"/> would change something.</summary>
    public bool IsBehind(SqliteConnection connection, long playerId, long now) =>
        FindEnded(connection, now).Count > 0 || Find(connection, playerId, now) is { Group: null };

    /// <summary>Returns null if the player isn't registered.</summary>
    public LeaguePlayer? Find(SqliteConnection connection, long playerId, long now) => connection.ReadOne(
        row => new LeaguePlayer(
            playerId, row.GetString(0), row.IsDBNull(2) ? null : new(row.GetInt64(2), row.GetInt32(3), row.GetString(4), row.GetInt64(5), row.GetBoolean(6)), row.GetInt32(1)),
        """
        SELECT players.tier, points, league_groups.group_id, season, league_groups.tier, opened_on, has_bots
        FROM league_players players LEFT JOIN league_groups ON league_groups.group_id = players.group_id AND season = $season AND final_table IS NULL
        WHERE player_id = $player
        """,
        ("$player", playerId), ("$season", FindSeason(connection, now)));

    /// <summary>
    /// Returns the current season. While the clock may still be wrong, the last open season continues, because a season that was closed too early
    /// couldn't be restored.
    /// </summary>
    private int FindSeason(SqliteConnection connection, long now) =>
        (int)((time.MayEnd ? null : connection.ReadNumber("SELECT MAX(season) FROM league_groups WHERE final_table IS NULL")) ?? settings.SeasonAt(now));

    /// <summary>Adds a player to the leaderboard that was opened last, or to a new one if that is full.</summary>
    private void Place(SqliteConnection connection, LeaguePlayer player, long now)
    {
        int season = FindSeason(connection, now);
        bool hasBots = connection.ReadNumber("SELECT 1 FROM league_purists WHERE player_id = $player", ("$player", player.PlayerId)) is null;
        long group = connection.ReadNumber(
            """
            SELECT group_id FROM
                (SELECT * FROM league_groups WHERE final_table IS NULL AND season = $season AND tier = $tier AND has_bots = $bots ORDER BY group_id DESC LIMIT 1)
            WHERE member_count < $places
            """,
            ("$season", season), ("$tier", player.TierId), ("$bots", hasBots), ("$places", settings.Find(player.TierId).Places)) ?? connection.ReadNumber(
            "INSERT INTO league_groups (season, tier, opened_on, has_bots) VALUES ($season, $tier, $start, $bots) RETURNING group_id",
            ("$season", season), ("$tier", player.TierId), ("$start", settings.EndOf(season - 1)), ("$bots", hasBots))!.Value;
        connection.Run("UPDATE league_groups SET member_count = member_count + 1 WHERE group_id = $group", ("$group", group));
        connection.Run(
            "UPDATE league_players SET group_id = $group, points = 0, scored_on = $now WHERE player_id = $player",
            ("$group", group), ("$now", now), ("$player", player.PlayerId));
    }

    /// <summary>Fills a leaderboard with bots. Players are placed before bots with the same points.</summary>
    private List<LeaguePlace> Complete(LeagueGroup group, List<LeaguePlace> players, long now) => settings.Find(group.TierId).Places - players.Count is > 0 and var free
        ? [.. players.Concat(bots.Fill(group, free, now)).OrderByDescending(place => place.Points)]
        : players;
}
