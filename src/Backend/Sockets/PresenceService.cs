using System.Text.Json.Nodes;

namespace Studio.Backend;

/// <summary>
/// Tells players which of the others they are interested in are online. The list of these others is kept after a disconnect. Players never appear
/// online to those whom they have blocked.
/// </summary>
internal sealed class PresenceService(Pushes pushes, PresenceInterests interests, Database database, MatchStore players) : ISocketService
{
    private const int MaxPersons = 500;
    private readonly Lock _lock = new();

    /// <summary>For each player, those who want to know whether the player is online.</summary>
    private readonly Dictionary<long, HashSet<long>> _listeners = [];

    /// <summary>For each listener, the players that they are interested in.</summary>
    private readonly Dictionary<long, List<long>> _persons = [];

    public IReadOnlyCollection<string> CommandTypes => ["Ping", "RegisterForPresence"];

    public async Task<SocketMessage?> Answer(SocketCommand command)
    {
        if (command.Type == "Ping")
        {
            return new("Pong", new() { ["Payload"] = "", ["CCU"] = pushes.OnlineCount });
        }

        var persons = command.Body.Numbers("PersonsOfInterest").Distinct().Take(MaxPersons).ToList();
        await interests.Add(command.Player.PlayerId, persons, MaxPersons);
        Listen(command.Player.PlayerId, interests.Find(command.Player.PlayerId));
        var online = persons.ToLookup(FindOnline(command.Player.PlayerId, persons).Contains);
        return new("PresenceResponse", new() { ["OnlineUsers"] = ToJson(online[true]), ["OfflineUsers"] = ToJson(online[false]) });
    }

    public Task Come(SessionOwner player)
    {
        var persons = interests.Find(player.PlayerId);
        Listen(player.PlayerId, persons);
        var online = FindOnline(player.PlayerId, persons);
        foreach (long person in persons)
        {
            pushes.Send(Update(person, online.Contains(person)), player.PlayerId);
        }

        Tell(player.PlayerId);
        return Task.CompletedTask;
    }

    public Task Leave(SessionOwner player)
    {
        if (pushes.IsOnline(player.PlayerId))
        {
            // The game has already reconnected.
            return Task.CompletedTask;
        }

        Listen(player.PlayerId, []);
        Tell(player.PlayerId);
        return Task.CompletedTask;
    }

    /// <summary>Replaces the list of players that a player is interested in.</summary>
    private void Listen(long playerId, List<long> persons)
    {
        lock (_lock)
        {
            foreach (long person in _persons.GetValueOrDefault(playerId) ?? [])
            {
                if (_listeners[person].Remove(playerId) && _listeners[person].Count == 0)
                {
                    _listeners.Remove(person);
                }
            }

            _persons[playerId] = persons;
            persons.ForEach(person => (_listeners.TryGetValue(person, out var listeners) ? listeners : _listeners[person] = []).Add(playerId));
            if (persons.Count == 0)
            {
                _persons.Remove(playerId);
            }
        }
    }

    private void Tell(long playerId)
    {
        List<long> listeners;
        lock (_lock)
        {
            listeners = [.. _listeners.GetValueOrDefault(playerId) ?? []];
        }

        if (listeners.Count > 0)
        {
            using var connection = database.Open();
            pushes.Send(Update(playerId, pushes.IsOnline(playerId)), listeners.Except(players.FindPlayer(connection, playerId).Blocked));
        }
    }

    /// <summary>Returns the players who are online and visible to the given player.</summary>
    private HashSet<long> FindOnline(long playerId, List<long> persons)
    {
        HashSet<long> online = [.. persons.Where(id => pushes.IsOnline(id))];
        using var connection = database.Open();
        online.ExceptWith(players.FindBlockers(connection, playerId, online));
        return online;
    }

    public static SocketMessage Update(long playerId, bool isOnline) =>
        new("PresenceUpdate", new() { ["PlayerId"] = playerId, ["Joined"] = isOnline, ["RoomId"] = "", ["GameMeta"] = "" });

    private static JsonArray ToJson(IEnumerable<long> ids) => [.. ids.Select(id => JsonValue.Create(id))];
}
