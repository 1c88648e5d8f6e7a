using System.Globalization;
using System.Text;
using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Stores the players' profiles.</summary>
internal sealed class Profiles(Database database, Bots bots, TimeProvider time) : IPlayerData
{
    /// <summary>A picture is hidden from other players after two reports.</summary>
    private const string Columns = """
        player_id, screen_name, avatar_url, level, language, meta, progression_score, last_seen, has_custom_name, picture_on,
        picture_on > 0 AND (SELECT COUNT(*) FROM picture_reports WHERE reported_id = player_id) >= 2, is_deleted, team_id, team_emblem,
        COALESCE((SELECT tier FROM league_players WHERE league_players.player_id = profiles.player_id), ''), utc_offset
        """;

    /// <summary>
    /// How often the time of a player's last activity is updated. It is written in the same transaction as the activity itself, which costs hardly
    /// anything.
    /// </summary>
    private const int SecondsBetweenSights = 60;

    /// <summary>The maximum number of search results. Nobody scrolls through more; players type another letter instead.</summary>
    private const int MaxFound = 1000;

    /// <summary>Returns a player's profile. Bots aren't included.</summary>
    public Profile? Find(SqliteConnection connection, long playerId) =>
        connection.ReadOne(Read, $"SELECT {Columns} FROM profiles WHERE player_id = $player", ("$player", playerId));

    /// <summary>Returns the known profiles in the given order, including bots.</summary>
    public List<Profile> FindAll(SqliteConnection connection, IEnumerable<long> playerIds)
    {
        var wanted = playerIds.ToList();
        var players = connection.ReadAll(
            Read, $"SELECT {Columns} FROM profiles WHERE player_id IN (SELECT value FROM json_each($players))",
            ("$players", JsonSerializer.Serialize(wanted.Where(id => !bots.All.ContainsKey(id))))).ToDictionary(profile => profile.PlayerId);
        var seated = wanted.FindAll(bots.All.ContainsKey);
        seated.ForEach(id => players[id] = bots.All[id]);
        foreach (var (id, team, emblem) in seated.Count == 0 ? [] : connection.ReadAll(
            row => (row.GetInt64(0), row.GetInt64(1), row.GetString(2)),
            "SELECT player_id, team_id, emblem FROM team_members JOIN teams USING (team_id) WHERE player_id IN (SELECT value FROM json_each($bots))",
            ("$bots", JsonSerializer.Serialize(seated))))
        {
            players[id] = players[id] with { TeamId = team, TeamEmblem = emblem };
        }

        return [.. wanted.Select(id => players.GetValueOrDefault(id)).OfType<Profile>()];
    }

    /// <summary>Finds players and bots by a part of their names, ignoring accents and case. The best matches are first.</summary>
    public IEnumerable<Profile> Search(SqliteConnection connection, string term, int count, int offset)
    {
        string wanted = Fold(term.Trim());
        if (wanted.Length == 0)
        {
            return [];
        }

        var players = connection.ReadAll(
            row => row.GetInt64(0),
            """
            SELECT player_id FROM profiles WHERE instr(search_name, $wanted) > 0 AND NOT is_deleted
            ORDER BY instr(search_name, $wanted) = 1 DESC, length(search_name), last_seen DESC LIMIT $end
            """,
            ("$wanted", wanted), ("$end", Math.Min((long)offset + count, MaxFound)));
        var page = players
            .Concat(bots.All.Values.Where(bot => Fold(bot.ScreenName).Contains(wanted, StringComparison.Ordinal)).Select(bot => bot.PlayerId))
            .Skip(offset).Take(count);
        return FindAll(connection, page).Select((profile, place) => profile with { Relevancy = count - place });
    }

    /// <summary>
    /// Stores the data that a game sends when it starts. The player's name and avatar aren't changed, and missing values are kept. The exception is
    /// the name "Player#ID", which all players without a chosen name had in older versions: it is replaced.
    /// </summary>
    public void Enter(SqliteConnection connection, Profile profile) => Write(
        connection,
        """
        INSERT INTO profiles (player_id, screen_name, avatar_url, level, language, meta, last_seen, search_name, utc_offset)
        VALUES ($player, $name, $avatar, $level, $language, $meta, $now, $search, $offset)
        ON CONFLICT (player_id) DO UPDATE SET screen_name = CASE WHEN screen_name = 'Player#' || $player AND NOT has_custom_name THEN $name ELSE screen_name END,
            search_name = CASE WHEN screen_name = 'Player#' || $player AND NOT has_custom_name THEN $search ELSE search_name END, level = $level, language = CASE $language WHEN '' THEN language ELSE $language END,
            meta = CASE $meta WHEN '' THEN meta ELSE $meta END, last_seen = $now, utc_offset = COALESCE($offset, utc_offset)
        """,
        profile);

    public void UpdateMeta(SqliteConnection connection, Profile profile) => Write(
        connection,
        """
        UPDATE profiles SET level = $level, meta = CASE $meta WHEN '' THEN meta ELSE $meta END, progression_score = $score, last_seen = $now, utc_offset = COALESCE($offset, utc_offset)
        WHERE player_id = $player
        """,
        profile);

    /// <summary>Updates the time of the player's last activity.</summary>
    public static void See(SqliteConnection connection, long playerId, DateTimeOffset now) => connection.Run(
        "UPDATE profiles SET last_seen = $now WHERE player_id = $player AND abs($now - last_seen) >= $between",
        ("$player", playerId), ("$now", now.ToUnixTimeSeconds()), ("$between", SecondsBetweenSights));

    /// <summary>Returns true if someone else has the name, ignoring case and accents.</summary>
    public bool IsTaken(SqliteConnection connection, string name, long playerId) =>
        bots.All.Values.Any(bot => Fold(bot.ScreenName) == Fold(name))
        || connection.ReadNumber("SELECT 1 FROM profiles WHERE search_name = $search AND player_id <> $player", ("$search", Fold(name)), ("$player", playerId)) is not null;

    public long RenamedOn(SqliteConnection connection, long playerId) =>
        connection.ReadNumber("SELECT renamed_on FROM profiles WHERE player_id = $player", ("$player", playerId)) ?? 0;

    public void Rename(SqliteConnection connection, Profile profile) => Write(
        connection,
        """
        UPDATE profiles SET renamed_on = CASE screen_name WHEN $name THEN renamed_on ELSE $now END, has_custom_name = has_custom_name OR screen_name <> $name,
            screen_name = $name, search_name = $search, avatar_url = $avatar WHERE player_id = $player
        """,
        profile);

    public (string Name, string Avatar) FindPrivate(SqliteConnection connection, long playerId) => connection.ReadAll(
        row => (row.GetString(0), row.GetString(1)), "SELECT private_name, private_avatar FROM profiles WHERE player_id = $player", ("$player", playerId))
        .FirstOrDefault(("", ""));

    /// <param name="name">The player's name in another network.</param>
    /// <param name="avatar">The player's avatar there, or empty to keep the current one.</param>
    public void SetPrivate(SqliteConnection connection, long playerId, string name, string avatar) => connection.Run(
        "UPDATE profiles SET private_name = $name, private_avatar = CASE $avatar WHEN '' THEN private_avatar ELSE $avatar END WHERE player_id = $player",
        ("$player", playerId), ("$name", name), ("$avatar", avatar));

    /// <summary>Shows the picture that the player has stored, and deletes the reports about the previous one.</summary>
    public void ShowPicture(SqliteConnection connection, long playerId, long now)
    {
        connection.Run(
            "UPDATE profiles SET avatar_url = $avatar, picture_on = MAX($now, picture_on + 1) WHERE player_id = $player",
            ("$player", playerId), ("$avatar", Profile.OwnPicture), ("$now", now));
        connection.Run("DELETE FROM picture_reports WHERE reported_id = $player", ("$player", playerId));
    }

    /// <summary>Sets the team that other players see; 0 for none.</summary>
    public void SetTeam(SqliteConnection connection, long playerId, long teamId, string emblem) => connection.Run(
        "UPDATE profiles SET team_id = $team, team_emblem = $emblem WHERE player_id = $player", ("$player", playerId), ("$team", teamId), ("$emblem", emblem));

    /// <summary>Updates the emblem in the profiles of all team members.</summary>
    public void ShowEmblem(SqliteConnection connection, long teamId, string emblem) => connection.Run(
        "UPDATE profiles SET team_emblem = $emblem WHERE team_id = $team AND team_id > 0", ("$team", teamId), ("$emblem", emblem));

    public bool IsPictureHidden(long playerId)
    {
        using var connection = database.Open();
        return Find(connection, playerId) is { IsPictureHidden: true };
    }

    public void ReportPicture(SqliteConnection connection, long playerId, long reporterId) => connection.Run(
        "INSERT INTO picture_reports SELECT player_id, $reporter FROM profiles WHERE player_id = $player AND picture_on > 0 ON CONFLICT DO NOTHING",
        ("$player", playerId), ("$reporter", reporterId));

    /// <summary>Deletes all personal data from the profile.</summary>
    public void Forget(SqliteConnection connection, long playerId) => connection.Run(
        """
        UPDATE profiles SET screen_name = 'Player#' || player_id, language = '', meta = '', has_custom_name = 0, search_name = '',
            picture_on = 0, private_name = '', private_avatar = '', utc_offset = NULL, is_deleted = 1 WHERE player_id = $player
        """,
        ("$player", playerId));

    private static Profile Read(SqliteDataReader row) => new(row.GetInt64(0), row.GetString(1), row.GetString(2), row.GetInt32(3))
    {
        Language = row.GetString(4),
        Meta = row.GetString(5),
        ProgressionScore = row.GetInt32(6),
        LastSeen = row.GetInt64(7),
        HasCustomName = row.GetBoolean(8),
        PictureOn = row.GetInt64(9),
        IsPictureHidden = row.GetBoolean(10),
        IsDeleted = row.GetBoolean(11),
        TeamId = row.GetInt64(12),
        TeamEmblem = row.GetString(13),
        League = row.GetString(14),
        UtcOffset = row.IsDBNull(15) ? null : row.GetInt32(15),
    };

    private void Write(SqliteConnection connection, string sql, Profile profile) => connection.Run(
        sql,
        ("$player", profile.PlayerId), ("$name", profile.ScreenName), ("$avatar", profile.AvatarUrl), ("$level", profile.Level),
        ("$language", profile.Language), ("$meta", profile.Meta), ("$score", profile.ProgressionScore), ("$now", time.GetUtcNow().ToUnixTimeSeconds()),
        ("$search", Fold(profile.ScreenName)), ("$offset", profile.UtcOffset));

    /// <summary>Returns the form of a name that is used for comparisons.</summary>
    public static string Fold(string name) => string.Concat(name.Normalize(NormalizationForm.FormKD)
        .Where(sign => CharUnicodeInfo.GetUnicodeCategory(sign) != UnicodeCategory.NonSpacingMark)).ToLowerInvariant();
}
