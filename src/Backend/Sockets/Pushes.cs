using System.Collections.Concurrent;

namespace Studio.Backend;

/// <summary>Reaches the games that are open now. What must not be lost is kept elsewhere: a game asks for it when it can hear again.</summary>
internal sealed class Pushes(TimeProvider time)
{
    private readonly ConcurrentDictionary<long, PlayerSocket> _sockets = [];

    /// <summary>The number of players whose game is open.</summary>
    public int OnlineCount => _sockets.Count;

    public bool IsOnline(long playerId) => _sockets.ContainsKey(playerId);

    /// <summary>The player hears in another game than that of a session.</summary>
    public bool IsOnline(long playerId, long exceptSession) => _sockets.TryGetValue(playerId, out var socket) && socket.Player.SessionId != exceptSession;

    /// <summary>The players of an account whose games are open.</summary>
    public IEnumerable<long> FindPlayers(long accountId) => _sockets.Values.Select(socket => socket.Player).Where(player => player.AccountId == accountId).Select(player => player.PlayerId);

    /// <summary>Sends a message to each of the players who can hear. It doesn't wait for them.</summary>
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
    /// Tells players that their copy of a record is old; see <see cref="SocketMessage.Update"/>. Each time their games ask for it anew, so what
    /// changes again and again is told once a second.
    /// </summary>
    public void SendUpdate(string subject, string data, params IEnumerable<long> playerIds)
    {
        byte[]? frame = null;
        foreach (long playerId in playerIds)
        {
            // Most matches are played while the other is away, or with a bot.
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

    /// <summary>A player hears on one socket, the latest of the latest game. Tells whether it is this one, and closes the other.</summary>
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

    /// <summary>Tells whether the player hears no more.</summary>
    public bool Remove(PlayerSocket socket) => _sockets.TryRemove(KeyValuePair.Create(socket.Player.PlayerId, socket));

    /// <summary>Closes the socket of a game that the player left behind on another device.</summary>
    public void CloseOlder(SessionOwner latest)
    {
        if (_sockets.TryGetValue(latest.PlayerId, out var socket) && socket.Player.SessionId < latest.SessionId)
        {
            socket.Close();
        }
    }

    /// <summary>Closes the sockets of an account, but for one session's.</summary>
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
