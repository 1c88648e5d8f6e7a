using System.Globalization;
using System.Text;
using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Keeps the players' profiles.</summary>
internal sealed class Profiles
{
    private const string _columns = """
        player_id, screen_name, avatar_url, level, language, meta, progression_score, last_seen, has_custom_name,
        EXISTS (SELECT 1 FROM game_accounts JOIN accounts USING (account_id) WHERE game_accounts.player_id = profiles.player_id AND deleted_on IS NOT NULL)
        """;

    private readonly Bots _bots;
    private readonly TimeProvider _time;

    public Profiles(Database database, Bots bots, TimeProvider time)
    {
        _bots = bots;
        _time = time;
        database.Prepare("""
            CREATE TABLE IF NOT EXISTS profiles (
                player_id INTEGER PRIMARY KEY,
                screen_name TEXT NOT NULL,
                avatar_url TEXT NOT NULL,
                level INTEGER NOT NULL,
                language TEXT NOT NULL,
                meta TEXT NOT NULL,
                progression_score INTEGER NOT NULL DEFAULT 0,
                last_seen INTEGER NOT NULL,
                has_custom_name INTEGER NOT NULL DEFAULT 0);
            CREATE TABLE IF NOT EXISTS player_names (player_id INTEGER PRIMARY KEY, name TEXT NOT NULL);
            """);
    }

    /// <summary>Gives a player, not a bot.</summary>
    public Profile? Find(SqliteConnection connection, long playerId) =>
        connection.ReadOne(Read, $"SELECT {_columns} FROM profiles WHERE player_id = $player", ("$player", playerId));

    /// <summary>Gives those that are known, bots too, in their order.</summary>
    public List<Profile> FindAll(SqliteConnection connection, IEnumerable<long> playerIds)
    {
        var wanted = playerIds.ToList();
        var players = connection.ReadAll(
            Read, $"SELECT {_columns} FROM profiles WHERE player_id IN (SELECT value FROM json_each($players))",
            ("$players", JsonSerializer.Serialize(wanted.Where(id => !_bots.All.ContainsKey(id))))).ToDictionary(profile => profile.PlayerId);
        return [.. wanted.Select(id => _bots.All.GetValueOrDefault(id) ?? players.GetValueOrDefault(id)).OfType<Profile>()];
    }

    /// <summary>Finds players and bots by a part of their names; accents and case don't count. The best come first.</summary>
    public IEnumerable<Profile> Search(SqliteConnection connection, string term, int count, int offset)
    {
        string wanted = Fold(term.Trim());
        if (wanted.Length == 0)
        {
            return [];
        }

        var players = connection.ReadAll(
            Read,
            $"""
            SELECT {_columns} FROM profiles JOIN player_names USING (player_id) WHERE instr(name, $wanted) > 0
            ORDER BY instr(name, $wanted) = 1 DESC, length(name), last_seen DESC LIMIT $end
            """,
            ("$wanted", wanted), ("$end", offset + count));
        return players.FindAll(player => !player.IsDeleted)
            .Concat(_bots.All.Values.Where(bot => Fold(bot.ScreenName).Contains(wanted, StringComparison.Ordinal)))
            .Skip(offset).Take(count).Select((profile, place) => profile with { Relevancy = offset + count - place });
    }

    /// <summary>Notes what the player's game tells when it starts; the name and avatar stay those that the player has.</summary>
    public void Enter(SqliteConnection connection, Profile profile)
    {
        Write(
            connection,
            """
            INSERT INTO profiles (player_id, screen_name, avatar_url, level, language, meta, last_seen)
            VALUES ($player, $name, $avatar, $level, $language, $meta, $now)
            ON CONFLICT (player_id) DO UPDATE SET level = $level, language = $language, meta = $meta, last_seen = $now
            """,
            profile);
        connection.Run(
            "INSERT INTO player_names SELECT player_id, $name FROM profiles WHERE player_id = $player ON CONFLICT DO NOTHING",
            ("$player", profile.PlayerId), ("$name", Fold(Find(connection, profile.PlayerId)!.ScreenName)));
    }

    public void UpdateMeta(SqliteConnection connection, Profile profile) => Write(
        connection, "UPDATE profiles SET level = $level, meta = $meta, progression_score = $score, last_seen = $now WHERE player_id = $player", profile);

    public void Rename(SqliteConnection connection, Profile profile)
    {
        Write(connection, "UPDATE profiles SET screen_name = $name, avatar_url = $avatar, has_custom_name = 1 WHERE player_id = $player", profile);
        connection.Run("INSERT OR REPLACE INTO player_names VALUES ($player, $name)", ("$player", profile.PlayerId), ("$name", Fold(profile.ScreenName)));
    }

    /// <summary>Leaves nothing that tells who a player was.</summary>
    public void Forget(SqliteConnection connection, long playerId)
    {
        connection.Run(
            "UPDATE profiles SET screen_name = 'Player#' || player_id, language = '', meta = '', has_custom_name = 0 WHERE player_id = $player",
            ("$player", playerId));
        connection.Run("DELETE FROM player_names WHERE player_id = $player", ("$player", playerId));
    }

    private static Profile Read(SqliteDataReader row) => new(row.GetInt64(0), row.GetString(1), row.GetString(2), row.GetInt32(3))
    {
        Language = row.GetString(4),
        Meta = row.GetString(5),
        ProgressionScore = row.GetInt32(6),
        LastSeen = row.GetInt64(7),
        HasCustomName = row.GetBoolean(8),
        IsDeleted = row.GetBoolean(9),
    };

    private void Write(SqliteConnection connection, string sql, Profile profile) => connection.Run(
        sql,
        ("$player", profile.PlayerId), ("$name", profile.ScreenName), ("$avatar", profile.AvatarUrl), ("$level", profile.Level),
        ("$language", profile.Language), ("$meta", profile.Meta), ("$score", profile.ProgressionScore), ("$now", _time.GetUtcNow().ToUnixTimeSeconds()));

    private static string Fold(string name) => string.Concat(name.Normalize(NormalizationForm.FormKD)
        .Where(sign => CharUnicodeInfo.GetUnicodeCategory(sign) != UnicodeCategory.NonSpacingMark)).ToLowerInvariant();
}
