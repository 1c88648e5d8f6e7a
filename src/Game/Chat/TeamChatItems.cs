namespace Studio.Game;

/// <summary>
/// Puts the team's chat together from what was said in its room and what members ask of each other. An entry that is there stays the
/// same one, however often the sources are sent anew.
/// </summary>
public sealed class TeamChatItems
{
    private readonly Dictionary<string, ChatItem> _known = [];

    private readonly HashSet<long> _authors = [];

    /// <summary>What was said in the room so far, in its order.</summary>
    private readonly List<ChatItem> _said = [];

    private ChatRoom? _room;
    private int _read;

    /// <summary>All that is shown, in its order.</summary>
    public IReadOnlyList<ChatItem> Items { get; private set; } = [];

    /// <summary>The players who have said or asked something.</summary>
    public IReadOnlyCollection<long> Authors => _authors;

    private static long Now => (long)GameTime.Now.ToUnixTime();

    /// <summary>Takes in what is new. What can't be answered any more comes in no more, but stays in sight.</summary>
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

    /// <summary>Takes over what a room holds. After a broken line that is only the latest: what was there before stays.</summary>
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

    /// <summary>Nearly all come last. What is of one second keeps its order.</summary>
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
