using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.Security.Cryptography;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Manages the sessions of all players. Only the hashes of their tokens are stored.</summary>
public sealed class Sessions(Database database, TimeProvider time) : IPlayerData
{
    /// <summary>Must be longer than a game stays open, because games keep their tokens until they are closed. That can be a week.</summary>
    private static readonly TimeSpan _lifetime = TimeSpan.FromDays(30);

    /// <summary>How long expired sessions are kept, so that a game that has stayed open can still be told that its session is over.</summary>
    private const int SecondsKeptAfterEnd = 30 * 86_400;

    private const int ClearedAtOnce = 1000;
    private const int MaxKnown = 100_000;

    /// <summary>More sessions than a game opens if it runs for weeks.</summary>
    private const int MaxPerPlayer = 1000;

    /// <summary>
    /// Caches sessions, because every request needs one and most come from the same few. Reading them from the database took a tenth of the time for
    /// handling a turn.
    /// </summary>
    private readonly ConcurrentDictionary<UInt128, Found> _known = [];
    private readonly long[] _changedAt = new long[4096];
    private long _changes;
    private int _added;

    public Task<Session> Open(long accountId, long playerId) => database.Change(connection => Open(connection, accountId, playerId));

    /// <param name="firstSession">The session with which the game was started, if the same game is still running; otherwise 0.</param>
    internal Session Open(SqliteConnection connection, long accountId, long playerId, long firstSession = 0)
    {
        var now = time.GetUtcNow();
        var session = new Session(Tokens.Make(), Tokens.Make(), now + _lifetime);
        connection.Run("DELETE FROM sessions WHERE player_id = $player AND expires_on < $now", ("$player", playerId), ("$now", now.ToUnixTimeSeconds()));
        connection.Run(
            "INSERT INTO sessions (account_id, player_id, game_token, user_token, expires_on, first_session) VALUES ($account, $player, $game, $user, $expires, $first)",
            ("$account", accountId), ("$player", playerId), ("$game", Tokens.Hash(session.GameToken)), ("$user", Tokens.Hash(session.UserToken)),
            ("$expires", session.ExpiresOn.ToUnixTimeSeconds()), ("$first", firstSession));
        connection.Run(
            """
            DELETE FROM sessions WHERE player_id = $player AND session_id <=
                (SELECT session_id FROM sessions WHERE player_id = $player ORDER BY session_id DESC LIMIT 1 OFFSET $limit)
            """,
            ("$player", playerId), ("$limit", MaxPerPlayer));
        NoteChange(connection, playerId);
        return session;
    }

    /// <summary>Returns the player whose session has both tokens, or null.</summary>
    public SessionOwner? Find(string gameToken, string userToken) =>
        Find(userToken) is var (owner, gameHash, _) and var found && !IsExpired(found) && CryptographicOperations.FixedTimeEquals(gameHash, Tokens.Hash(gameToken))
            ? owner
            : null;

    /// <summary>
    /// Returns the player for a socket, or null. The address of a socket only contains the game token. If the player has started the game again
    /// since, on any device, the older session is refused.
    /// </summary>
    public SessionOwner? FindForSocket(string gameToken)
    {
        using var connection = database.Open();
        return connection.ReadOne(
            row => new SessionOwner(row.GetInt64(0), row.GetInt64(1), true, row.GetInt64(2)),
            """
            SELECT account_id, player_id, session_id FROM sessions WHERE game_token = $game AND expires_on >= $now
                AND session_id >= COALESCE((SELECT session_id FROM entered_sessions entered WHERE entered.player_id = sessions.player_id), 0)
            """,
            ("$game", Tokens.Hash(gameToken)), ("$now", time.GetUtcNow().ToUnixTimeSeconds()));
    }

    /// <summary>
    /// Returns the player whose game has sent a report, by the hash of the game token at the time of the report. The session may have expired, but
    /// not been closed; otherwise, the result is null. The hash gives no other access.
    /// </summary>
    internal long? FindReporter(string hash)
    {
        byte[] token = new byte[SHA256.HashSizeInBytes];
        if (Convert.FromHexString(hash, token, out _, out int length) != System.Buffers.OperationStatus.Done || length != token.Length)
        {
            return null;
        }

        using var connection = database.Open();
        return connection.ReadNumber("SELECT player_id FROM sessions WHERE game_token = $game", ("$game", token));
    }

    /// <summary>Stores that the player's game was started with this session.</summary>
    internal void Enter(SqliteConnection connection, SessionOwner owner)
    {
        connection.Run(
            "INSERT INTO entered_sessions VALUES ($player, $session) ON CONFLICT (player_id) DO UPDATE SET session_id = MAX(session_id, $session)",
            ("$player", owner.PlayerId), ("$session", owner.SessionId));
        NoteChange(connection, owner.PlayerId);
    }

    /// <summary>
    /// Ends the access of the player's open games. The tokens of the user account are kept, so that the games can be told the reason.
    /// </summary>
    void IPlayerData.Forget(SqliteConnection connection, long playerId)
    {
        connection.Run("UPDATE sessions SET game_token = x'' WHERE player_id = $player", ("$player", playerId));
        NoteChange(connection, playerId);
    }

    /// <summary>Deletes sessions that expired long ago. Players who come back get a new one.</summary>
    bool IPlayerData.Clear(SqliteConnection connection, long now) => connection.Run(
        "DELETE FROM sessions WHERE session_id IN (SELECT session_id FROM sessions WHERE expires_on < $old LIMIT $count)",
        ("$old", now - SecondsKeptAfterEnd), ("$count", ClearedAtOnce)) == ClearedAtOnce;

    /// <summary>
    /// Returns the first and the latest session of the game that has this user token, or 0 for both. A running game gets a new session with each
    /// sign-in, but its saves, matches and socket continue to use the first one.
    /// </summary>
    internal (long First, long Latest) FindGame(string userToken)
    {
        using var connection = database.Open();
        return connection.ReadAll(
            row => (row.GetInt64(0), row.GetInt64(1)),
            "SELECT CASE first_session WHEN 0 THEN session_id ELSE first_session END, session_id FROM sessions WHERE user_token = $user",
            ("$user", Tokens.Hash(userToken))).FirstOrDefault();
    }

    /// <summary>Returns true if a session no longer exists; 0 means that there was none.</summary>
    internal bool HasEnded(long sessionId)
    {
        using var connection = database.Open();
        return sessionId > 0 && connection.ReadNumber("SELECT 1 FROM sessions WHERE session_id = $session", ("$session", sessionId)) is null;
    }

    /// <summary>Closes all sessions of an account except those of one game.</summary>
    internal void EndOthers(SqliteConnection connection, long accountId, (long First, long Latest) game)
    {
        connection.Run(
            "DELETE FROM sessions WHERE account_id = $account AND session_id NOT IN ($first, $latest)",
            ("$account", accountId), ("$first", game.First), ("$latest", game.Latest));
        NoteChange(connection, accountId);
    }

    /// <summary>Returns the player who has sent the request. Throws if the session is invalid.</summary>
    internal SessionOwner Require(ServiceCall call) =>
        Find(call.Text("GameSessionToken"), call.Text("UserSessionToken")) ?? throw new RefusedException(ErrorCodes.InvalidSession);

    /// <summary>Returns the account with this user token. Throws if the session is invalid or has expired.</summary>
    internal long RequireAccount(string userToken) => Find(userToken) switch
    {
        null => throw new RefusedException(ErrorCodes.InvalidSession),
        var found when IsExpired(found) => throw new RefusedException(ErrorCodes.ExpiredSession),
        var found => found.Owner.AccountId,
    };

    private Found? Find(string userToken)
    {
        byte[] hash = Tokens.Hash(userToken);
        var key = BinaryPrimitives.ReadUInt128LittleEndian(hash);
        if (_known.TryGetValue(key, out var known) && !HasChanged(known))
        {
            return known;
        }

        long readAt = Volatile.Read(ref _changes);
        using var connection = database.Open();
        var found = connection.ReadOne(
            row => new Found(new SessionOwner(row.GetInt64(0), row.GetInt64(1), row.GetBoolean(4), row.GetInt64(5)), (byte[])row[2], row.GetInt64(3)) { ReadAt = readAt },
            """
            SELECT account_id, player_id, game_token, expires_on,
                session_id >= COALESCE((SELECT session_id FROM entered_sessions entered WHERE entered.player_id = sessions.player_id), 0), session_id
            FROM sessions WHERE user_token = $user
            """,
            ("$user", hash));
        if (found is not null)
        {
            if (Interlocked.Increment(ref _added) % MaxKnown == 0)
            {
                _known.Clear();
            }

            _known[key] = found;
        }

        return found;
    }

    /// <summary>Invalidates the cached sessions of a player or an account.</summary>
    private void NoteChange(SqliteConnection connection, long id) =>
        connection.WhenKept(() => Volatile.Write(ref LastChange(id), Interlocked.Increment(ref _changes)));

    private bool HasChanged(Found found) =>
        Math.Max(Volatile.Read(ref LastChange(found.Owner.AccountId)), Volatile.Read(ref LastChange(found.Owner.PlayerId))) > found.ReadAt;

    /// <summary>
    /// The number of the account's last change. Several accounts can share an entry, which only means that some sessions are read again
    /// unnecessarily.
    /// </summary>
    private ref long LastChange(long id) => ref _changedAt[(ulong)id % (ulong)_changedAt.Length];

    private bool IsExpired(Found found) => found.ExpiresOn < time.GetUtcNow().ToUnixTimeSeconds();

    private sealed record Found(SessionOwner Owner, byte[] GameHash, long ExpiresOn)
    {
        /// <summary>The number of changes at the time when this session was read.</summary>
        public long ReadAt { get; init; }
    }
}
