using System.Collections.Concurrent;

namespace Studio.Backend;

/// <summary>
/// Sends messages to the games that are currently connected. Anything that must not be lost is also stored elsewhere, and games request it after
/// reconnecting.
/// </summary>
internal sealed class Pushes(TimeProvider time)
{
    private readonly ConcurrentDictionary<long, PlayerSocket> _sockets = [];

    /// <summary>The number of players who are online.</summary>
    public int OnlineCount => _sockets.Count;

    public bool IsOnline(long playerId) => _sockets.ContainsKey(playerId);

    /// <summary>Returns true if the player is online in another session than the given one.</summary>
    public bool IsOnline(long playerId, long exceptSession) => _sockets.TryGetValue(playerId, out var socket) && socket.Player.SessionId != exceptSession;

    /// <summary>Returns the players of an account who are online.</summary>
    public IEnumerable<long> FindPlayers(long accountId) => _sockets.Values.Select(socket => socket.Player).Where(player => player.AccountId == accountId).Select(player => player.PlayerId);

    /// <summary>Queues a message for each of the players who are online, without waiting for them.</summary>
    public void Send(SocketMessage message, params IEnumerable<long> playerIds)
    {
        byte[]? frame = null;
        foreach (long playerId in playerIds)
        {
            if (_sockets.TryGetValue(playerId, out var socket))
            {
                socket.Send(frame ??= message.ToFrame(time.GetUtcNow().ToUnixTimeSeconds()));
            }
        }
    }

    /// <summary>
    /// Tells players that a record has changed; see <see cref="SocketMessage.Update"/>. Their games then request it again, so repeated changes are
    /// sent at most once per second.
    /// </summary>
    public void SendUpdate(string subject, string data, params IEnumerable<long> playerIds)
    {
        byte[]? frame = null;
        foreach (long playerId in playerIds)
        {
            // The frame is only created when it is needed: in most matches, the other player is offline or a bot.
            if (_sockets.TryGetValue(playerId, out var socket) && socket.MayUpdate(subject + data, () => socket.Send(MakeFrame())))
            {
                socket.Send(frame ??= MakeFrame());
            }
        }

        byte[] MakeFrame()
        {
            long now = time.GetUtcNow().ToUnixTimeSeconds();
            return SocketMessage.Update(subject, data, now).ToFrame(now);
        }
    }

    public void Answer(PlayerSocket socket, SocketMessage message) => socket.Send(message.ToFrame(time.GetUtcNow().ToUnixTimeSeconds()));

    /// <summary>
    /// Adds a socket. Each player has only one: the latest socket of the latest session. Closes the other one, and returns false if that is the new
    /// one.
    /// </summary>
    public bool Add(PlayerSocket socket)
    {
        PlayerSocket? old = null;
        _sockets.AddOrUpdate(socket.Player.PlayerId, socket, (_, known) =>
        {
            bool isNewer = socket.Player.SessionId >= known.Player.SessionId;
            old = isNewer ? known : socket;
            return isNewer ? socket : known;
        });
        old?.Close();
        return old != socket;
    }

    /// <summary>Returns true if the player is offline now.</summary>
    public bool Remove(PlayerSocket socket) => _sockets.TryRemove(KeyValuePair.Create(socket.Player.PlayerId, socket));

    /// <summary>Closes the socket of a game that the player has left open on another device.</summary>
    public void CloseOlder(SessionOwner latest)
    {
        if (_sockets.TryGetValue(latest.PlayerId, out var socket) && socket.Player.SessionId < latest.SessionId)
        {
            socket.Close();
        }
    }

    /// <summary>Closes all sockets of an account, except that of the given session.</summary>
    public void CloseOthers(long accountId, long sessionId = 0) =>
        Close(_sockets.Values.Where(socket => socket.Player.AccountId == accountId && socket.Player.SessionId != sessionId));

    public void CloseAll() => Close(_sockets.Values);

    private static void Close(IEnumerable<PlayerSocket> sockets)
    {
        foreach (var socket in sockets)
        {
            socket.Close();
        }
    }
}
