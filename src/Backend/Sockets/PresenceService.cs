using System.Collections.Concurrent;
using System.Text.Json.Nodes;

namespace Studio.Backend;

/// <summary>Tells players which of those they care for have their game open. What they care for outlives a lost line.</summary>
internal sealed class PresenceService(Pushes pushes, PresenceInterests interests) : ISocketService
{
    private const int _maxPersons = 500;

    /// <summary>Who wants to hear of a player, of those who can.</summary>
    private readonly ConcurrentDictionary<long, ConcurrentDictionary<long, bool>> _listeners = [];

    public IReadOnlyCollection<string> CommandTypes => ["Ping", "RegisterForPresence"];

    public async Task<SocketMessage?> Answer(SocketCommand command)
    {
        if (command.Type == "Ping")
        {
            return new("Pong", new() { ["Payload"] = "", ["CCU"] = pushes.OnlineCount });
        }

        var persons = command.Body.Numbers("PersonsOfInterest").Distinct().Take(_maxPersons).ToList();
        await interests.Add(command.Player.PlayerId, persons, _maxPersons);
        Listen(command.Player.PlayerId, persons);
        var online = persons.ToLookup(pushes.IsOnline);
        return new("PresenceResponse", new() { ["OnlineUsers"] = ToJson(online[true]), ["OfflineUsers"] = ToJson(online[false]) });
    }

    public Task Come(SessionOwner player)
    {
        var persons = interests.Find(player.PlayerId);
        Listen(player.PlayerId, persons);
        foreach (long person in persons)
        {
            pushes.Send(Update(person, pushes.IsOnline(person)), player.PlayerId);
        }

        Tell(player.PlayerId);
        return Task.CompletedTask;
    }

    public Task Leave(SessionOwner player)
    {
        if (pushes.IsOnline(player.PlayerId))
        {
            // The next line was quicker than this one's end.
            return Task.CompletedTask;
        }

        foreach (long person in interests.Find(player.PlayerId))
        {
            if (_listeners.TryGetValue(person, out var listeners))
            {
                listeners.TryRemove(player.PlayerId, out _);
            }
        }

        Tell(player.PlayerId);
        return Task.CompletedTask;
    }

    private void Listen(long playerId, List<long> persons) =>
        persons.ForEach(person => _listeners.GetOrAdd(person, _ => [])[playerId] = true);

    private void Tell(long playerId)
    {
        if (_listeners.TryGetValue(playerId, out var listeners))
        {
            pushes.Send(Update(playerId, pushes.IsOnline(playerId)), listeners.Keys);
        }
    }

    private static SocketMessage Update(long playerId, bool isOnline) =>
        new("PresenceUpdate", new() { ["PlayerId"] = playerId, ["Joined"] = isOnline, ["RoomId"] = "", ["GameMeta"] = "" });

    private static JsonArray ToJson(IEnumerable<long> ids) => [.. ids.Select(id => JsonValue.Create(id))];
}
