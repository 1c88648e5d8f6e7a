using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// Keeps who is in which league. Players meet in tables of a season; whoever comes joins the table of their tier that was opened last. Its
/// bots have played since the season began, however young it is: nobody wins by coming on the last evening.
/// </summary>
internal sealed partial class Leagues(LeagueSettings settings, LeagueBots bots, ServiceTime time) : IPlayerData
{
    /// <summary>Puts a new player on the foot of the ladder.</summary>
    public void Register(SqliteConnection connection, long playerId, long now)
    {
        connection.Run(
            "INSERT INTO league_players (player_id, tier) VALUES ($player, $tier) ON CONFLICT DO NOTHING", ("$player", playerId), ("$tier", settings.Tiers[0].Id));
        Enter(connection, playerId, now);
    }

    /// <summary>A player is here: seasons that have ended are closed, and the player has a place in the one that runs. Gives null for who hasn't registered.</summary>
    public LeaguePlayer? Enter(SqliteConnection connection, long playerId, long now)
    {
        CloseEnded(connection, now);
        if (Find(connection, playerId, now) is { Group: null } player)
        {
            Place(connection, player, now);
        }

        return Find(connection, playerId, now);
    }

    /// <summary>Notes whether the player's game has bots in its tables.</summary>
    public void AllowBots(SqliteConnection connection, long playerId, bool isAllowed) => connection.Run(
        isAllowed ? "DELETE FROM league_purists WHERE player_id = $player" : "INSERT INTO league_purists VALUES ($player) ON CONFLICT DO NOTHING", ("$player", playerId));

    /// <summary>Adds what a player has earned, once for each receipt. Tells whether it is new.</summary>
    public bool AddPoints(SqliteConnection connection, long playerId, int amount, string receipt, long now) => connection.Run(
        $"""
        UPDATE league_players SET points = MAX(points + $amount, 0), scored_on = $now, {Receipts.Keep}
        WHERE player_id = $player AND {Receipts.IsNew}
        """,
        ("$player", playerId), ("$amount", amount), ("$now", now), ("$receipt", receipt)) > 0;

    /// <summary>The table as it is now, from the first place on.</summary>
    public List<LeaguePlace> FindTable(SqliteConnection connection, LeagueGroup group, long now) => Complete(
        group,
        connection.ReadAll(
            row => new LeaguePlace(row.GetInt64(0), row.GetInt32(1)),
            "SELECT player_id, points FROM league_players WHERE group_id = $group ORDER BY points DESC, scored_on, player_id", ("$group", group.GroupId)),
        Math.Min(now, settings.EndOf(group.Season)));

    /// <summary>The table of a player as games read it; null for who has none.</summary>
    public JsonObject? ToJson(SqliteConnection connection, LeaguePlayer? player, long now) => player?.Group is { } group
        ? new() { ["EventId"] = group.GroupId, ["Scores"] = RawJson.From(Write(FindTable(connection, group, now))) }
        : null;

    /// <summary>Adds to a player's own profile what nobody else gets.</summary>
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

    /// <summary>Whether <see cref="Enter"/> would change something.</summary>
    public bool IsBehind(SqliteConnection connection, long playerId, long now) =>
        FindEnded(connection, now).Count > 0 || Find(connection, playerId, now) is { Group: null };

    /// <summary>Gives null for who hasn't registered.</summary>
    public LeaguePlayer? Find(SqliteConnection connection, long playerId, long now) => connection.ReadOne(
        row => new LeaguePlayer(
            playerId, row.GetString(0), row.IsDBNull(2) ? null : new(row.GetInt64(2), row.GetInt32(3), row.GetString(4), row.GetInt64(5), row.GetBoolean(6)), row.GetInt32(1)),
        """
        SELECT players.tier, points, league_groups.group_id, season, league_groups.tier, opened_on, has_bots
        FROM league_players players LEFT JOIN league_groups ON league_groups.group_id = players.group_id AND season = $season AND final_table IS NULL
        WHERE player_id = $player
        """,
        ("$player", playerId), ("$season", FindSeason(connection, now)));

    /// <summary>The season that is on. What a wrong clock would end is lost: while it can still be set, the one that was on goes on.</summary>
    private int FindSeason(SqliteConnection connection, long now) =>
        (int)((time.MayEnd ? null : connection.ReadNumber("SELECT MAX(season) FROM league_groups WHERE final_table IS NULL")) ?? settings.SeasonAt(now));

    /// <summary>Gives a player a place in the table that was opened last, or in a new one.</summary>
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

    /// <summary>Fills a table with bots. Where points are equal, players stand before them.</summary>
    private List<LeaguePlace> Complete(LeagueGroup group, List<LeaguePlace> players, long now) => settings.Find(group.TierId).Places - players.Count is > 0 and var free
        ? [.. players.Concat(bots.Fill(group, free, now)).OrderByDescending(place => place.Points)]
        : players;
}
