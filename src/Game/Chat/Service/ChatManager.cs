using Google.Protobuf;

namespace Studio.Game;

/// <summary>Manages chat rooms, the online status of players, and messages that the services send to the running game.</summary>
public sealed partial class ChatManager(SocialManager social)
{
    private static readonly Logger _log = Logger.For<ChatManager>();

    private readonly Dictionary<string, ChatRoomMembership> _desiredChatRooms = [];
    private readonly Dictionary<string, ChatRoom> _loadedChatRooms = [];
    private readonly Dictionary<string, List<ChatMessage>> _orphanedMessages = [];

    /// <summary>
    /// Presence updates received while a room is being joined. They can arrive before the answer with the room's players, and are applied after it.
    /// </summary>
    private readonly Dictionary<string, List<Action<ChatRoom>>> _overtaking = [];
    private readonly Dictionary<long, bool> _presencePlayers = [];
    private ChatClient? _client;
    private bool _wasConnected;

    public event Action<ChatRoom>? OnChatRoomLoaded;

    public event Action<ChatRoom>? OnChatRoomLeft;

    /// <summary>Raised when a subscribed player goes online or offline.</summary>
    public event Action<long, bool>? OnPresenceChanged;

    public event Action? OnPresenceSubscriptionChanged;

    /// <summary>Raised for news that would be a push notification if the game was closed, with title, text and match id.</summary>
    public event Action<string, string, string>? OnNotified;

    /// <summary>Raised when the player was accepted into a team, removed from it, or made its leader, with title and text.</summary>
    public event Action<string, string>? OnTeamNotified;

    /// <summary>Raised when the player starts the game on another device, which waits until this one has saved.</summary>
    public event Action? OnCalledAway;

    /// <summary>Raised when this game's session is no longer the player's latest.</summary>
    public event Action? OnRefused;

    public bool Enabled => _client is not null;

    public bool IsConnected => _client is { IsConnected: true };

    /// <summary>The latency of the last ping.</summary>
    public TimeSpan? LastLatencyReading { get; private set; }

    /// <summary>The number of players online at the last ping.</summary>
    public int LastCCUCount { get; private set; }

    public void Init(InitSocialResult result, string gameSessionToken)
    {
        if (result.RawResponse.SafeGetDict("Chat") is not { } chat || !chat.SafeGetBool("Enabled") || chat.SafeGetString("ChatUrl") is not { Length: > 0 } url)
        {
            _log.Info("The services have no chat");
            return;
        }

        foreach (var room in MatchParticipant.ReadAll(chat, "Rooms", ChatRoomMembership.Parse))
        {
            _desiredChatRooms[room.RoomId] = room;
        }

        _client = new(new Uri($"{url}ws?token={gameSessionToken}"), OnMessageReceived);
        _client.Opened += OnLineOpened;
        _client.Refused += () => OnRefused?.Invoke();
        _client.Ponged += (duration, count) => (LastLatencyReading, LastCCUCount) = (duration, count);
        _client.Run().WrapErrors();
    }

    /// <summary>Checks that the connection to the services works. If it returns true, all earlier commands have arrived.</summary>
    public Task<bool> CheckLine() => _client?.Check() ?? Task.FromResult(false);

    /// <summary>Closes the connection to the services.</summary>
    public void TearDown() => _client?.Close();

    public ChatRoom? GetFirstRoomByType(ChatRoomType type) => _loadedChatRooms.Values.FirstOrDefault(room => room.RoomType == type);

    public void JoinRoomIfRequired(ChatRoomMembership membership)
    {
        if (!_loadedChatRooms.ContainsKey(membership.RoomId))
        {
            JoinRoom(membership).WrapErrors();
        }
    }

    /// <summary>Joins a room now, and again after each reconnect.</summary>
    public async Task JoinRoom(ChatRoomMembership room)
    {
        _desiredChatRooms[room.RoomId] = room;
        if (_client is null)
        {
            return;
        }

        _overtaking[room.RoomId] = [];
        var answer = await _client.PostRequest(new("JoinRoom", "Region")
        {
            Payload = new()
            {
                ["RoomId"] = room.RoomId,
                ["MaxHistory"] = room.MaxHistory,
                ["Signature"] = room.Signature,
                ["RoomType"] = room.RoomType.ToString(),
                ["Language"] = room.Language,
                ["RoomName"] = room.RoomName,
                ["GameMeta"] = room.GameMetaData,
                ["CreatedOn"] = room.CreatedOn,
                ["RoomSubject"] = room.RoomSubject,
                ["Censored"] = room.Censored,
            },
        });
        if (answer?.Payload.SafeGetBool("Successful") != true)
        {
            _log.Warn($"Could not join the room {room.RoomId}");
        }
    }

    public void LeaveChatRoom(string roomId)
    {
        _client?.PostCommand(new("LeaveRoom", "Region") { Payload = new() { ["RoomId"] = roomId } });
        Forget(roomId);
    }

    /// <summary>Sends a message to a room. It is shown once the services have sent it to all members.</summary>
    /// <returns>The message's id.</returns>
    public string SendUserMessage(string text, string roomId, string format, bool persist, bool shouldCensor, string subType) =>
        Send("PostUserMessage", text, roomId, format, persist, shouldCensor, subType, null);

    /// <summary>Sends a canned message, which each reader sees in their own language.</summary>
    public string SendLocalizedTypedUserMessage(
        LocalizationBlob blob, string roomId, string subType, string text, string format, bool persist, bool shouldCensor) => Send(
            "PostUserLocalizedTypedMessage", text.Length > 0 ? text : Loc.alize(blob), roomId, format, persist, shouldCensor, subType,
            JsonFormatter.Default.Format(blob));

    /// <summary>Subscribes to the online status of players. The services are asked only once for each player.</summary>
    public async Task DoPresenceSubscribe(IEnumerable<long> playerIds)
    {
        if (_client is null || playerIds.Where(id => id > 0 && _presencePlayers.TryAdd(id, false)).ToList() is not { Count: > 0 } news)
        {
            return;
        }

        var answer = await _client.PostRequest(new("RegisterForPresence", "Self") { Payload = new() { ["PersonsOfInterest"] = news } });
        if (answer is not { MessageType: "PresenceResponse" })
        {
            news.ForEach(id => _presencePlayers.Remove(id));
            return;
        }

        answer.Payload.SafeGetPidList("OnlineUsers")?.ForEach(id => _presencePlayers[id] = true);
        answer.Payload.SafeGetPidList("OfflineUsers")?.ForEach(id => _presencePlayers[id] = false);
        OnPresenceSubscriptionChanged?.Invoke();
    }

    public bool IsPlayerOnline(long playerId) => _presencePlayers.GetValueOrDefault(playerId);

    private void OnLineOpened()
    {
        Task.WhenAll(_desiredChatRooms.Values.ToList().Select(JoinRoom)).WrapErrors();
        if (_wasConnected)
        {
            // Team updates sent while the game was disconnected aren't repeated.
            social.Teams.RefreshMyTeam().WrapErrors();
        }

        _wasConnected = true;
    }

    private string Send(string command, string text, string roomId, string format, bool persist, bool shouldCensor, string subType, string? blob)
    {
        string id = Guid.NewGuid().ToString();
        var payload = new Dictionary<string, object?>
        {
            ["UniqueId"] = id,
            ["Text"] = text,
            ["Room"] = roomId,
            ["Language"] = social.Language,
            ["UserMetaData"] = null,
            ["Subject"] = null,
            ["Format"] = format,
            ["Persist"] = persist,
            ["ShouldCensor"] = shouldCensor,
        };
        if (blob is not null)
        {
            payload["LocBlob"] = blob;
        }

        payload["MessageSubType"] = subType;
        _client?.PostCommand(new(command, "Room", roomId) { Payload = payload });
        if (_loadedChatRooms.TryGetValue(roomId, out var room))
        {
            Count(blob is null ? StatsAction.chat_send_message : StatsAction.chat_send_canned_message, room, text.Length, subType);
        }

        return id;
    }

    private static void Count(StatsAction action, ChatRoom room, int length, string type) => Stats.Count(
        action,
        (StatsProp.chat_room_id, room.RoomId), (StatsProp.chat_room_type, room.RoomType.ToString()), (StatsProp.length, length), (StatsProp.type, type));

    private void Forget(string roomId)
    {
        _desiredChatRooms.Remove(roomId);
        if (_loadedChatRooms.Remove(roomId, out var room))
        {
            OnChatRoomLeft?.Invoke(room);
        }
    }
}
