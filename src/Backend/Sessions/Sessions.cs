using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.Security.Cryptography;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>The sessions of all players. Only hashes of their tokens are kept.</summary>
public sealed class Sessions(Database database, TimeProvider time) : IPlayerData
{
    /// <summary>A game keeps its tokens while it runs, which can be a week.</summary>
    private static readonly TimeSpan _lifetime = TimeSpan.FromDays(30);

    /// <summary>How long a game that was open all the time can still be told that its session is over.</summary>
    private const int SecondsKeptAfterEnd = 30 * 86_400;

    private const int ClearedAtOnce = 1000;
    private const int MaxKnown = 100_000;

    /// <summary>More than a game that runs for weeks opens.</summary>
    private const int MaxPerPlayer = 1000;

    /// <summary>Each request names a session, and most come from the same few: to read it took a tenth of what a turn takes.</summary>
    private readonly ConcurrentDictionary<UInt128, Found> _known = [];
    private readonly long[] _changedAt = new long[4096];
    private long _changes;
    private int _added;

    public Task<Session> Open(long accountId, long playerId) => database.Change(connection => Open(connection, accountId, playerId));

    /// <param name="firstSession">The one that the game started with, when it goes on; otherwise 0.</param>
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

    /// <summary>Gives the player whose session both tokens open, or null.</summary>
    public SessionOwner? Find(string gameToken, string userToken) =>
        Find(userToken) is var (owner, gameHash, _) and var found && !IsExpired(found) && CryptographicOperations.FixedTimeEquals(gameHash, Tokens.Hash(gameToken))
            ? owner
            : null;

    /// <summary>
    /// Gives the player of a socket, whose address has room for the game token only, or null. A game that was started later, on
    /// whatever device, is the one that hears.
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
    /// Gives whose game has made a report, by the hash of the game token that it had then; null when that session was ended. It may be over,
    /// and the hash opens nothing.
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

    /// <summary>Notes that the player's game has started with this session.</summary>
    internal void Enter(SqliteConnection connection, SessionOwner owner)
    {
        connection.Run(
            "INSERT INTO entered_sessions VALUES ($player, $session) ON CONFLICT (player_id) DO UPDATE SET session_id = MAX(session_id, $session)",
            ("$player", owner.PlayerId), ("$session", owner.SessionId));
        NoteChange(connection, owner.PlayerId);
    }

    /// <summary>
    /// The player's open games can do nothing more. The token of the user account stays, so that they can be told why.
    /// </summary>
    void IPlayerData.Forget(SqliteConnection connection, long playerId)
    {
        connection.Run("UPDATE sessions SET game_token = x'' WHERE player_id = $player", ("$player", playerId));
        NoteChange(connection, playerId);
    }

    /// <summary>Who comes back gets a new one.</summary>
    bool IPlayerData.Clear(SqliteConnection connection, long now) => connection.Run(
        "DELETE FROM sessions WHERE session_id IN (SELECT session_id FROM sessions WHERE expires_on < $old LIMIT $count)",
        ("$old", now - SecondsKeptAfterEnd), ("$count", ClearedAtOnce)) == ClearedAtOnce;

    /// <summary>
    /// Gives the sessions of the game that holds a user token, or 0 for both. Each sign-in while it runs gives it another, but its saves,
    /// matches and line go on with the first.
    /// </summary>
    internal (long First, long Latest) FindGame(string userToken)
    {
        using var connection = database.Open();
        return connection.ReadAll(
            row => (row.GetInt64(0), row.GetInt64(1)),
            "SELECT CASE first_session WHEN 0 THEN session_id ELSE first_session END, session_id FROM sessions WHERE user_token = $user",
            ("$user", Tokens.Hash(userToken))).FirstOrDefault();
    }

    /// <summary>Whether a session is no more; 0 stands for none.</summary>
    internal bool HasEnded(long sessionId)
    {
        using var connection = database.Open();
        return sessionId > 0 && connection.ReadNumber("SELECT 1 FROM sessions WHERE session_id = $session", ("$session", sessionId)) is null;
    }

    /// <summary>Ends all sessions of an account but one game's.</summary>
    internal void EndOthers(SqliteConnection connection, long accountId, (long First, long Latest) game)
    {
        connection.Run(
            "DELETE FROM sessions WHERE account_id = $account AND session_id NOT IN ($first, $latest)",
            ("$account", accountId), ("$first", game.First), ("$latest", game.Latest));
        NoteChange(connection, accountId);
    }

    /// <summary>Gives the player who asks, or refuses.</summary>
    internal SessionOwner Require(ServiceCall call) =>
        Find(call.Text("GameSessionToken"), call.Text("UserSessionToken")) ?? throw new RefusedException(ErrorCodes.InvalidSession);

    /// <summary>Gives the user account of a token, or refuses.</summary>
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

    /// <summary>What is known of the sessions of a player or an account counts no more.</summary>
    private void NoteChange(SqliteConnection connection, long id) =>
        connection.WhenKept(() => Volatile.Write(ref LastChange(id), Interlocked.Increment(ref _changes)));

    private bool HasChanged(Found found) =>
        Math.Max(Volatile.Read(ref LastChange(found.Owner.AccountId)), Volatile.Read(ref LastChange(found.Owner.PlayerId))) > found.ReadAt;

    /// <summary>The number of the account's last change. Some accounts share a place, and are read once more than they need.</summary>
    private ref long LastChange(long id) => ref _changedAt[(ulong)id % (ulong)_changedAt.Length];

    private bool IsExpired(Found found) => found.ExpiresOn < time.GetUtcNow().ToUnixTimeSeconds();

    private sealed record Found(SessionOwner Owner, byte[] GameHash, long ExpiresOn)
    {
        /// <summary>The number of changes that came before this was read.</summary>
        public long ReadAt { get; init; }
    }
}
