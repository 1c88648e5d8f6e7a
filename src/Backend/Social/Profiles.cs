using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Keeps the players' profiles.</summary>
internal sealed class Profiles
{
    private readonly Database _database;
    private readonly TimeProvider _time;

    public Profiles(Database database, TimeProvider time)
    {
        _database = database;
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
                has_custom_name INTEGER NOT NULL DEFAULT 0)
            """);
    }

    public Profile? Find(long playerId)
    {
        using var connection = _database.Open();
        return connection.ReadOne(
            row => new Profile(playerId, row.GetString(0), row.GetString(1), row.GetInt32(2))
            {
                Language = row.GetString(3),
                Meta = row.GetString(4),
                ProgressionScore = row.GetInt32(5),
                LastSeen = row.GetInt64(6),
                HasCustomName = row.GetBoolean(7),
                IsDeleted = row.GetBoolean(8),
            },
            """
            SELECT screen_name, avatar_url, level, language, meta, progression_score, last_seen, has_custom_name,
                EXISTS (SELECT 1 FROM game_accounts JOIN accounts USING (account_id) WHERE player_id = $player AND deleted_on IS NOT NULL)
            FROM profiles WHERE player_id = $player
            """,
            ("$player", playerId));
    }

    /// <summary>Notes what the player's game tells when it starts; the name and avatar stay those that the player has.</summary>
    public void Enter(Profile profile) => Write(
        """
        INSERT INTO profiles (player_id, screen_name, avatar_url, level, language, meta, last_seen)
        VALUES ($player, $name, $avatar, $level, $language, $meta, $now)
        ON CONFLICT (player_id) DO UPDATE SET level = $level, language = $language, meta = $meta, last_seen = $now
        """,
        profile);

    public void UpdateMeta(Profile profile) => Write(
        "UPDATE profiles SET level = $level, meta = $meta, progression_score = $score, last_seen = $now WHERE player_id = $player", profile);

    public void Rename(Profile profile) => Write(
        "UPDATE profiles SET screen_name = $name, avatar_url = $avatar, has_custom_name = 1 WHERE player_id = $player", profile);

    /// <summary>Leaves nothing that tells who a player was.</summary>
    public void Forget(SqliteConnection connection, long playerId) => connection.Run(
        "UPDATE profiles SET screen_name = 'Player#' || player_id, language = '', meta = '', has_custom_name = 0 WHERE player_id = $player",
        ("$player", playerId));

    private void Write(string sql, Profile profile) => _database.Change(connection => connection.Run(
        sql,
        ("$player", profile.PlayerId), ("$name", profile.ScreenName), ("$avatar", profile.AvatarUrl), ("$level", profile.Level),
        ("$language", profile.Language), ("$meta", profile.Meta), ("$score", profile.ProgressionScore), ("$now", _time.GetUtcNow().ToUnixTimeSeconds())));
}
