using System.Text;
using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

// The results of seasons.
internal sealed partial class Leagues
{
    /// <summary>Ends a player's season early, for testing. The other players on the leaderboard get new ones.</summary>
    public void EndSeasonOf(SqliteConnection connection, long playerId, long now)
    {
        if (Enter(connection, playerId, now) is { Group: { } group })
        {
            Close(connection, [group], now);
        }
    }

    /// <summary>Moves a player some tiers up or down, for testing.</summary>
    public void Move(SqliteConnection connection, long playerId, int steps, long now)
    {
        if (Enter(connection, playerId, now) is { } player)
        {
            connection.Run(
                "UPDATE league_players SET tier = $tier, group_id = 0 WHERE player_id = $player",
                ("$tier", settings.Move(settings.Find(player.TierId), steps).Id), ("$player", playerId));
            Enter(connection, playerId, now);
        }
    }

    /// <summary>Deletes the result of a season once the player has seen it, and the leaderboard once nobody needs it any more.</summary>
    public void Claim(SqliteConnection connection, long playerId, int season)
    {
        var groups = connection.ReadAll(
            row => row.GetInt64(0),
            "DELETE FROM league_results WHERE player_id = $player AND group_id IN (SELECT group_id FROM league_groups WHERE season = $season) RETURNING group_id",
            ("$player", playerId), ("$season", season));
        foreach (long group in groups)
        {
            connection.Run(
                "DELETE FROM league_groups WHERE group_id = $group AND NOT EXISTS (SELECT 1 FROM league_results WHERE group_id = $group)", ("$group", group));
        }
    }

    /// <summary>Returns the results of all seasons that the player hasn't seen yet.</summary>
    public JsonArray FindResults(SqliteConnection connection, long playerId) => [.. connection.ReadAll(
        row =>
        {
            var (before, after) = (settings.Find(row.GetString(2)), settings.Find(row.GetString(3)));
            int position = row.GetInt32(4);
            var result = new JsonObject
            {
                ["Season"] = row.GetInt32(1),
                ["Position"] = position,
                ["CompletedLeague"] = before.Id,
                ["NewLeague"] = after.Id,
                ["DidPromote"] = Array.IndexOf(settings.Tiers, after) > Array.IndexOf(settings.Tiers, before),
                ["DidDemote"] = Array.IndexOf(settings.Tiers, after) < Array.IndexOf(settings.Tiers, before),
                ["FinalLeaderboard"] = new JsonObject { ["EventId"] = row.GetInt64(0), ["Scores"] = RawJson.From((byte[])row[6]) },
            };
            if (row.GetInt32(5) > 0 && LeaguePrizes.Find(before, position) is { } prize)
            {
                result["RewardTier"] = prize;
            }

            return (JsonNode)result;
        },
        """
        SELECT group_id, season, league_groups.tier, new_tier, position, points, final_table
        FROM league_results JOIN league_groups USING (group_id) WHERE player_id = $player AND final_table IS NOT NULL ORDER BY season, group_id
        """,
        ("$player", playerId))];

    /// <summary>Returns the leaderboard in the format that games read.</summary>
    public static byte[] Write(List<LeaguePlace> table) => Encoding.ASCII.GetBytes(
        $"[{string.Join(',', table.Select(place => FormattableString.Invariant($"{{\"PlayerId\":{place.PlayerId},\"Score\":{place.Points}}}")))}]");

    /// <summary>
    /// Closes the seasons that have ended since the last request. This is never more than one, because players who are away aren't added to the next
    /// one.
    /// </summary>
    private void CloseEnded(SqliteConnection connection, long now) => Close(connection, FindEnded(connection, now), now);

    private List<LeagueGroup> FindEnded(SqliteConnection connection, long now) => connection.ReadAll(
        row => new LeagueGroup(row.GetInt64(0), row.GetInt32(1), row.GetString(2), row.GetInt64(3), row.GetBoolean(4)),
        "SELECT group_id, season, tier, opened_on, has_bots FROM league_groups WHERE final_table IS NULL AND season < $season", ("$season", FindSeason(connection, now)));

    private void Close(SqliteConnection connection, List<LeagueGroup> groups, long now)
    {
        foreach (var group in groups)
        {
            var tier = settings.Find(group.TierId);
            var table = FindTable(connection, group, now);
            var players = connection.ReadAll(row => row.GetInt64(0), "SELECT player_id FROM league_players WHERE group_id = $group", ("$group", group.GroupId)).ToHashSet();
            for (int position = 0; position < table.Count; position++)
            {
                var place = table[position];
                if (!players.Contains(place.PlayerId))
                {
                    continue;
                }

                // Players without points or without rivals are never promoted.
                int counted = table.Count > 1 ? place.Points : 0;
                int step = position >= tier.Rise + tier.Stay ? -1 : position < tier.Rise && counted > 0 ? 1 : 0;
                string next = settings.Move(tier, step).Id;
                connection.Run(
                    "INSERT INTO league_results VALUES ($player, $group, $position, $points, $tier)",
                    ("$player", place.PlayerId), ("$group", group.GroupId), ("$position", position), ("$points", counted), ("$tier", next));
                if (step != 0)
                {
                    connection.Run("UPDATE league_players SET tier = $tier WHERE player_id = $player", ("$player", place.PlayerId), ("$tier", next));
                }
            }

            connection.Run("UPDATE league_groups SET final_table = $table WHERE group_id = $group", ("$group", group.GroupId), ("$table", Write(table)));
        }
    }
}
