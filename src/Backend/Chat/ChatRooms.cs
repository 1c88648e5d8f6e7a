namespace Studio.Backend;

/// <summary>Knows which players are in which chat room, and notifies them when others join or leave.</summary>
internal sealed class ChatRooms(Pushes pushes)
{
    private readonly Lock _lock = new();
    private readonly Dictionary<string, Dictionary<long, ChatRoomInfo>> _rooms = [];
    private readonly Dictionary<long, HashSet<string>> _joined = [];

    /// <summary>Adds a player to a room. From now on, the player is notified when others join or leave.</summary>
    public void Join(long playerId, ChatRoomInfo room)
    {
        List<long> others;
        bool isNew;
        lock (_lock)
        {
            if (!_rooms.TryGetValue(room.RoomId, out var members))
            {
                members = _rooms[room.RoomId] = [];
            }

            isNew = !members.ContainsKey(playerId);
            members[playerId] = room;
            (_joined.TryGetValue(playerId, out var joined) ? joined : _joined[playerId] = []).Add(room.RoomId);
            others = [.. members.Keys.Where(member => member != playerId)];
        }

        if (isNew)
        {
            Tell(playerId, joined: true, room, others);
        }
    }

    /// <summary>Returns the other players in a room, with the data that their games have sent about them.</summary>
    public List<(long PlayerId, string GameMeta)> FindOthers(long playerId, string roomId)
    {
        lock (_lock)
        {
            return [.. (_rooms.GetValueOrDefault(roomId) ?? []).Where(member => member.Key != playerId).Select(member => (member.Key, member.Value.GameMeta))];
        }
    }

    /// <summary>Removes a player from a room, if they are in it.</summary>
    /// <param name="message">The type of the message that is sent to the player's game, or empty to send none.</param>
    public void Leave(long playerId, string roomId, string message = "")
    {
        ChatRoomInfo? room;
        List<long> others;
        lock (_lock)
        {
            if (!_rooms.TryGetValue(roomId, out var members) || !members.Remove(playerId, out room))
            {
                return;
            }

            others = [.. members.Keys];
            if (others.Count == 0)
            {
                _rooms.Remove(roomId);
            }

            if (_joined[playerId].Remove(roomId) && _joined[playerId].Count == 0)
            {
                _joined.Remove(playerId);
            }
        }

        Tell(playerId, joined: false, room, others);
        if (message.Length > 0)
        {
            pushes.Send(new(message, new() { ["RoomId"] = roomId }), playerId);
        }
    }

    public void LeaveAll(long playerId)
    {
        List<string> rooms;
        lock (_lock)
        {
            rooms = _joined.TryGetValue(playerId, out var joined) ? [.. joined] : [];
        }

        rooms.ForEach(room => Leave(playerId, room));
    }

    /// <summary>Returns the description of the room, or null if the player isn't in it.</summary>
    public ChatRoomInfo? Find(long playerId, string roomId)
    {
        lock (_lock)
        {
            return _rooms.GetValueOrDefault(roomId)?.GetValueOrDefault(playerId);
        }
    }

    public List<long> FindPlayers(string roomId)
    {
        lock (_lock)
        {
            return _rooms.TryGetValue(roomId, out var members) ? [.. members.Keys] : [];
        }
    }

    private void Tell(long playerId, bool joined, ChatRoomInfo room, IEnumerable<long> others) => pushes.Send(
        new("PresenceUpdate", new() { ["PlayerId"] = playerId, ["Joined"] = joined, ["RoomId"] = room.RoomId, ["GameMeta"] = room.GameMeta }), others);
}
