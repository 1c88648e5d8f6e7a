/*
 * Holds the state of one joined room: its messages and the players present. The constructor fills
 * it from the answer to the join, and ChatManager then feeds it through ReceiveMessage and
 * ReceivePresenceUpdate, which raise events only for real changes. Sending and leaving go back
 * through the manager.
 */
namespace Studio.Game;

/// <summary>A room that the player has joined, with its messages and the players who are online in it.</summary>
public sealed class ChatRoom
{
    private readonly ChatManager _manager;
    /// <summary>
    /// The ids of the messages in LoadedMessages. Both must grow together, or duplicates get
    /// through.
    /// </summary>
    private readonly HashSet<string> _known = [];

    public ChatRoom(ChatManager manager, Dictionary<string, object?> joined, ChatRoomType type, IEnumerable<ChatMessage> orphaned)
    {
        _manager = manager;
        RoomId = joined.SafeGetString("RoomId");
        RoomType = type;
        foreach (var user in (joined.SafeGetList("OtherPlayers") ?? []).OfType<Dictionary<string, object?>>())
        {
            // Entries with a negative id are skipped. If an id occurs twice, the later metadata
            // wins.
            if (user.SafeGetLong("PlayerId") is >= 0 and var id)
            {
                PlayersCurrentlyHere[id] = user.SafeGetString("GameMeta");
            }
        }

        // History comes first, so messages that arrived during the join end up last. History a, b
        // with orphaned b, c gives a, b, c.
        foreach (var message in MatchParticipant.ReadAll(joined, "History", ChatMessage.Parse).Concat(orphaned))
        {
            if (_known.Add(message.UniqueId))
            {
                LoadedMessages.Add(message);
            }
        }
    }

    public event Action<ChatMessage>? OnNewMessageReceived;

    public event Action<TeamPresenceUpdate>? OnPresenceChanged;

    public string RoomId { get; }

    public ChatRoomType RoomType { get; }

    /// <summary>The players in the room by id, with the metadata that their games have sent.</summary>
    public Dictionary<long, string> PlayersCurrentlyHere { get; } = [];

    /// <summary>The loaded messages, oldest first.</summary>
    public List<ChatMessage> LoadedMessages { get; } = [];

    /// <summary>
    /// Covers this room only, whereas the manager's method of the same name answers from presence
    /// subscriptions.
    /// </summary>
    public bool IsPlayerOnline(long playerId) => PlayersCurrentlyHere.ContainsKey(playerId);

    public void LeaveChatRoom() => _manager.LeaveChatRoom(RoomId);

    public string SendUserMessage(string text, ChatMessageSubType subType = ChatMessageSubType.None) =>
        _manager.SendUserMessage(text, RoomId, "", persist: true, shouldCensor: true, subType == ChatMessageSubType.None ? "" : subType.ToString());

    /// <summary>
    /// The empty text makes the manager fill in the blob's text in the sender's language, which
    /// readers keep if they can't parse the blob.
    /// </summary>
    public string SendLocalizedTypedUserMessage(LocalizationBlob blob, ChatMessageSubType subType) =>
        _manager.SendLocalizedTypedUserMessage(blob, RoomId, subType.ToString(), "", "", persist: true, shouldCensor: true);

    /// <summary>Adds a message. Duplicates are ignored.</summary>
    public void ReceiveMessage(ChatMessage message)
    {
        if (_known.Add(message.UniqueId))
        {
            LoadedMessages.Add(message);
            OnNewMessageReceived?.Invoke(message);
        }
    }

    public void ReceivePresenceUpdate(long playerId, bool joined, string gameMeta)
    {
        // Read before the change below. A join of a player who is already here updates the
        // metadata but raises no event.
        bool wasHere = PlayersCurrentlyHere.ContainsKey(playerId);
        if (joined)
        {
            PlayersCurrentlyHere[playerId] = gameMeta;
        }
        else
        {
            PlayersCurrentlyHere.Remove(playerId);
        }

        if (wasHere != joined)
        {
            OnPresenceChanged?.Invoke(new(RoomId, playerId, joined));
        }
    }
}
