namespace Studio.Game;

/// <summary>
/// Combines the room's messages and the members' requests for help into the entries of the team's chat. An entry remains the same object when the
/// room or the team is loaded again.
/// </summary>
public sealed class TeamChatItems
{
    private readonly Dictionary<string, ChatItem> _known = [];

    private readonly HashSet<long> _authors = [];

    /// <summary>The entries for the room's messages, oldest first.</summary>
    private readonly List<ChatItem> _said = [];

    private ChatRoom? _room;
    private int _read;

    /// <summary>All entries, oldest first.</summary>
    public IReadOnlyList<ChatItem> Items { get; private set; } = [];

    /// <summary>The players who appear as the author of an entry.</summary>
    public IReadOnlyCollection<long> Authors => _authors;

    private static long Now => (long)GameTime.Now.ToUnixTime();

    /// <summary>Adds new entries. Closed requests aren't added, but stay if they were already shown.</summary>
    public void Update(ChatRoom room, Team team)
    {
        Read(room);
        var items = new List<ChatItem>(_said);
        foreach (var request in team.Roster.SelectMany(member => member.OutstandingRequests).Where(request => request.Type == TeamMemberRequest.RequestTypeCoins))
        {
            AddRequest(items, request, isMine: request.PlayerId == GameState.Player.Id);
        }

        Items = items;
    }

    /// <summary>Adds the room's new messages. After a reconnect, the room only contains the latest ones, so earlier entries are kept.</summary>
    private void Read(ChatRoom room)
    {
        if (_room?.RoomId != room.RoomId)
        {
            _said.Clear();
            _known.Clear();
            _authors.Clear();
        }

        (_room, _read) = (room, _room == room ? _read : 0);
        for (; _read < room.LoadedMessages.Count; _read++)
        {
            var message = room.LoadedMessages[_read];
            if (TypeOf(message) is { } type && !_known.ContainsKey(message.UniqueId))
            {
                long author = type == ChatItemType.TeamUpdate ? 0 : message.SentBy;
                Insert(_said, Know(message.UniqueId, () => new(message.UniqueId, type, author, message.SentOn) { Text = message.Text }));
            }
        }
    }

    private void AddRequest(List<ChatItem> items, TeamMemberRequest request, bool isMine)
    {
        bool isOpen = Now < request.ExpiresOn && request.Clickers.Count < request.ClickersMax;
        if (isOpen || _known.ContainsKey(request.UniqueId))
        {
            var type = isMine ? ChatItemType.MyRequest : ChatItemType.OtherRequest;
            Insert(items, Know(request.UniqueId, () => new(request.UniqueId, type, request.PlayerId, request.PostedOn) { Request = request }));
        }

        foreach (var clicker in isMine ? request.Clickers.Values.Where(clicker => Now - clicker.ClickedOn < GameTeamManager.MaxClickDisplaySeconds) : [])
        {
            string key = TeamGift.KeyOf(request.UniqueId, clicker.PlayerId);
            Insert(items, Know(key, () => new(key, ChatItemType.Clicker, clicker.PlayerId, clicker.ClickedOn) { Request = request }));
        }
    }

    private ChatItem Know(string key, Func<ChatItem> make)
    {
        if (!_known.TryGetValue(key, out var item))
        {
            item = _known[key] = make();
            if (item.Author > 0)
            {
                _authors.Add(item.Author);
            }
        }

        return item;
    }

    /// <summary>Inserts an entry by time. Searches from the end, since most entries are new. Entries of the same second keep their order.</summary>
    private static void Insert(List<ChatItem> items, ChatItem item)
    {
        int place = items.Count;
        while (place > 0 && items[place - 1].SentOn > item.SentOn)
        {
            place--;
        }

        items.Insert(place, item);
    }

    private static ChatItemType? TypeOf(ChatMessage message) => message.MessageType switch
    {
        ChatMessageType.TeamUpdate => ChatItemType.TeamUpdate,
        ChatMessageType.UserMessage or ChatMessageType.UserLocalizedTypedMessage =>
            message.SentBy == GameState.Player.Id ? ChatItemType.MyMessage : ChatItemType.OtherMessage,
        _ => null,
    };
}
