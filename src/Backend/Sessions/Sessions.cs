using System.Security.Cryptography;
using System.Text;

namespace Studio.Backend;

/// <summary>Who plays. A player has one session: opening another ends it. Only hashes of the tokens are kept.</summary>
public sealed class Sessions
{
    private readonly Database _database;

    public Sessions(Database database)
    {
        _database = database;
        database.Prepare("""
            CREATE TABLE IF NOT EXISTS sessions (
                player_id INTEGER PRIMARY KEY,
                game_token BLOB NOT NULL UNIQUE,
                user_token BLOB NOT NULL)
            """);
    }

    public Session Open(long playerId)
    {
        var session = new Session(RandomNumberGenerator.GetHexString(64, true), RandomNumberGenerator.GetHexString(64, true));
        using var connection = _database.Open();
        connection.Run(
            "INSERT OR REPLACE INTO sessions VALUES ($player, $game, $user)",
            ("$player", playerId), ("$game", Hash(session.GameToken)), ("$user", Hash(session.UserToken)));
        return session;
    }

    /// <summary>Gives the player whose session the tokens open, or null.</summary>
    public long? Find(string gameToken, string userToken)
    {
        using var connection = _database.Open();
        var found = connection.ReadOne(
            row => Tuple.Create(row.GetInt64(0), (byte[])row[1]),
            "SELECT player_id, user_token FROM sessions WHERE game_token = $game",
            ("$game", Hash(gameToken)));
        return found is not null && CryptographicOperations.FixedTimeEquals(found.Item2, Hash(userToken)) ? found.Item1 : null;
    }

    private static byte[] Hash(string token) => SHA256.HashData(Encoding.UTF8.GetBytes(token));
}
