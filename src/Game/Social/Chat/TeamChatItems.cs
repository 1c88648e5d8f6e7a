namespace Studio.Game;

/// <summary>
/// Puts the team's chat together from what was said in its room and what members ask of each other. An entry that is there stays the
/// same one, however often the sources are sent anew.
/// </summary>
public sealed class TeamChatItems
{
    private readonly Dictionary<string, ChatItem> _known = [];

    /// <summary>In their order. It changes only with <see cref="Update"/>.</summary>
    public List<ChatItem> Items { get; private set; } = [];

    /// <summary>Takes in what is new. What can't be answered any more comes in no more, but stays in sight.</summary>
    public void Update(ChatRoom room, Team team)
    {
        long me = GameState.Player.Id;
        long now = (long)GameTime.Now.ToUnixTime();
        var items = new List<ChatItem>(room.LoadedMessages.Count + 8);
        foreach (var message in room.LoadedMessages)
        {
            if (TypeOf(message, me) is { } type)
            {
                items.Add(Know(message.UniqueId) ?? Add(new(message.UniqueId, type, type == ChatItemType.TeamUpdate ? 0 : message.SentBy, message.SentOn) { Text = message.Text }));
            }
        }

        foreach (var request in team.Roster.SelectMany(member => member.OutstandingRequests).Where(request => request.Type == TeamMemberRequest.RequestTypeCoins))
        {
            bool isMine = request.PlayerId == me;
            bool isOpen = now < request.ExpiresOn && request.Clickers.Count < request.ClickersMax;
            if ((Know(request.UniqueId) ?? (isOpen ? Add(new(request.UniqueId, isMine ? ChatItemType.MyRequest : ChatItemType.OtherRequest, request.PlayerId, request.PostedOn) { Request = request }) : null)) is { } asked)
            {
                items.Add(asked);
            }

            foreach (var clicker in isMine ? request.Clickers.Values.Where(clicker => now - clicker.ClickedOn < GameTeamManager.MaxClickDisplaySeconds) : [])
            {
                string key = TeamGift.KeyOf(request.UniqueId, clicker.PlayerId);
                items.Add(Know(key) ?? Add(new(key, ChatItemType.Clicker, clicker.PlayerId, clicker.ClickedOn) { Request = request }));
            }
        }

        // Most come in their order; those of one second keep it.
        Items = [.. items.OrderBy(item => item.SentOn)];
    }

    private ChatItem? Know(string key) => _known.GetValueOrDefault(key);

    private ChatItem Add(ChatItem item) => _known[item.Key] = item;

    private static ChatItemType? TypeOf(ChatMessage message, long me) => message.MessageType switch
    {
        ChatMessageType.TeamUpdate => ChatItemType.TeamUpdate,
        ChatMessageType.UserMessage or ChatMessageType.UserLocalizedTypedMessage => message.SentBy == me ? ChatItemType.MyMessage : ChatItemType.OtherMessage,
        _ => null,
    };
}
