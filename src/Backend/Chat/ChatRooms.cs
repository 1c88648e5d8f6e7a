namespace Studio.Backend;

/// <summary>Knows who is in which chat room now, and tells the others there who comes and goes.</summary>
internal sealed class ChatRooms(Pushes pushes)
{
    private readonly Lock _lock = new();
    private readonly Dictionary<string, Dictionary<long, ChatRoomInfo>> _rooms = [];
    private readonly Dictionary<long, HashSet<string>> _joined = [];

    /// <summary>From now on the player hears who comes and goes.</summary>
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

    /// <summary>Gives the others who are in a room now, with what their games tell of them.</summary>
    public List<(long PlayerId, string GameMeta)> FindOthers(long playerId, string roomId)
    {
        lock (_lock)
        {
            return [.. (_rooms.GetValueOrDefault(roomId) ?? []).Where(member => member.Key != playerId).Select(member => (member.Key, member.Value.GameMeta))];
        }
    }

    /// <summary>Takes a player out of a room, if they are there.</summary>
    /// <param name="message">What the player's game is told; empty for nothing.</param>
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

    /// <summary>The room in which a player is; null for one in which they are not.</summary>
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
