/*
 * Shows the team room's entries and lets the player write, greet and ask for help. Display
 * subscribes to the chat and team managers and enters the current room, and Leave undoes both when
 * the tab is hidden or destroyed. Messages, requests, clickers and team updates go through
 * Refresh, which merges them in TeamChatItems, loads missing author profiles and then fills the
 * list. Presence changes and a regular beat call Look, which updates the labels and the request
 * button. The counter _refresh ensures that after a wait for profiles only the latest refresh
 * fills the list.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>The chat of the player's team, where members also ask for gems and help each other.</summary>
public sealed class TeamChatTab : TabContent, ITeamTab
{
    private const string Help = TeamMemberRequest.RequestTypeCoins;

    /// <summary>How long the chat shows that it is loading before it says that the player is offline.</summary>
    private const double PatienceSeconds = 8;

    /// <summary>Maximum distance from the end, in units, at which the list still scrolls to new messages.</summary>
    private const float NearEnd = 120;

    public TextLabel OnlineMemberCountLabel = null!;
    public RecyclingList Lines = null!;
    public ChatRow MyMessage = null!;
    public ChatRow OtherMessage = null!;
    public ChatRow TeamUpdate = null!;
    public ChatRow MyRequest = null!;
    public ChatRow OtherRequest = null!;
    public ChatRow Clicker = null!;
    public SceneObject LoadingState = null!;
    public TextLabel LoadingText = null!;
    public SceneObject EmptyState = null!;
    public InputField Message = null!;
    public Button RequestButton = null!;
    public TextLabel RequestText = null!;

    private readonly TeamChatItems _items = new();
    private readonly Pulse _looks = new(1);
    private ChatRoom? _room;
    private GameChatManager? _chat;
    private GameTeamManager _teams = null!;
    /// <summary>
    /// Raised by each Refresh and by Leave. If refresh 4 waits for profiles while a message starts
    /// refresh 5, 4 finds a different number and doesn't fill the list. Nothing is lost, since both
    /// have merged their entries into the same _items.
    /// </summary>
    private int _refresh;
    private double _waitingSince;
    /// <summary>
    /// Outlives Leave, so a draft is still there when the tab is shown again for the same room.
    /// </summary>
    private string _lastRoom = "";

    public override void Display()
    {
        base.Display();
        // Makes a second Display without Hide harmless, as the handlers would otherwise be
        // subscribed twice.
        Leave();
        _chat = ServiceLocator.Chat;
        _teams = ServiceLocator.Teams;
        _chat.OnChatRoomLoaded += OnChatRoomLoaded;
        _teams.OnNewRequestPosted += OnNewRequest;
        _teams.OnNewRequestClickers += OnNewClickers;
        _waitingSince = App.Clock.RealTime;
        // Without a room yet, this shows the loading state, and OnChatRoomLoaded enters the room
        // later.
        Enter(_chat.TeamChat);
        Look();
    }

    public override void Hide()
    {
        Leave();
        base.Hide();
    }

    public void OnTeamUpdated() => Refresh().WrapErrors();

    protected override void OnDestroy() => Leave();

    protected override void Update()
    {
        // _chat is only set between Display and Leave, so a hidden tab skips this work.
        if (_chat is not null && _looks.Beats())
        {
            Look();
            Lines.RefreshViews();
        }
    }

    private void Enter(ChatRoom? room)
    {
        // Also needed if the same room is entered again, or each message would be handled twice.
        if (_room is not null)
        {
            _room.OnNewMessageReceived -= OnNewMessage;
            _room.OnPresenceChanged -= OnPresenceChanged;
        }

        _room = room;
        if (room is not null)
        {
            if (_lastRoom != room.RoomId)
            {
                // A draft for one team mustn't be sent to another.
                (Message.Text, _lastRoom) = ("", room.RoomId);
            }

            room.OnNewMessageReceived += OnNewMessage;
            room.OnPresenceChanged += OnPresenceChanged;
        }

        Refresh().WrapErrors();
    }

    private void Leave()
    {
        if (_chat is not null)
        {
            _chat.OnChatRoomLoaded -= OnChatRoomLoaded;
            _teams.OnNewRequestPosted -= OnNewRequest;
            _teams.OnNewRequestClickers -= OnNewClickers;
            _chat = null;
        }

        if (_room is not null)
        {
            _room.OnNewMessageReceived -= OnNewMessage;
            _room.OnPresenceChanged -= OnPresenceChanged;
            _room = null;
        }

        // Makes a refresh that still waits for profiles outdated, so that it can't fill the list
        // after the tab was left.
        _refresh++;
    }

    /// <summary>Shows the room, also after a reconnect.</summary>
    private void OnChatRoomLoaded(ChatRoom room)
    {
        if (room.RoomType == ChatRoomType.Team)
        {
            Enter(room);
        }
    }

    private void OnNewMessage(ChatMessage message) => Refresh(followsMe: message.SentBy == GameState.Player.Id).WrapErrors();

    private void OnNewRequest(TeamMember member, TeamMemberRequest request) => OnTeamUpdated();

    private void OnNewClickers(TeamMember member, TeamMemberRequest request, List<RequestClicker> clickers) => OnTeamUpdated();

    private void OnPresenceChanged(TeamPresenceUpdate update) => Look();

    /// <summary>Shows new entries once the profiles of their authors are loaded.</summary>
    /// <param name="followsMe">True if the player has sent something, so that the list scrolls to it.</param>
    private async Task Refresh(bool followsMe = false)
    {
        // Raised before the early return, so that losing the room or the team also outdates
        // refreshes that are still waiting.
        int refresh = ++_refresh;
        if (_room is not { } room || _teams.MyTeam is not { } team)
        {
            ShowState();
            return;
        }

        _items.Update(room, team);
        var profiles = ServiceLocator.Social.Profiles;
        var strangers = _items.Authors.Where(author => !profiles.HasPlayerProfileCached(author)).ToList();
        if (strangers.Count > 0)
        {
            await profiles.LoadPlayerProfiles(strangers);
        }

        if (refresh == _refresh && !IsDestroyed)
        {
            ShowLines(followsMe);
        }
        else if (followsMe && !IsDestroyed && _room is not null)
        {
            // The newer refresh may not know that the player has sent something, so the scrolling
            // is done here.
            ScrollToEnd();
        }
    }

    /// <summary>Shows the entries. The list only scrolls to new ones if it was near its end.</summary>
    private void ShowLines(bool followsMe)
    {
        // These values must be read before Lines.Show changes the list. With a scroll size of 2000
        // and a position of 1900, the distance is 100, which is below NearEnd, so new entries are
        // followed.
        bool isFirst = Lines.Count == 0;
        bool isOnTheWay = Lines.View.IsJumping;
        bool isAtEnd = Lines.ScrollSize - Lines.ScrollPosition < NearEnd;
        int before = Lines.Count;
        Lines.Show(_items.Items, TemplateOf, (row, item) => row.Setup(item), keepsSizes: true);
        ShowState();
        if (isFirst)
        {
            Lines.NormalizedPosition = 1;
        }
        else if (followsMe || isOnTheWay || (isAtEnd && Lines.Count != before))
        {
            ScrollToEnd();
        }
    }

    private void ScrollToEnd() => Lines.JumpTo(Lines.Count - 1, viewOffset: 1, cellOffset: 1, ease: Ease.OutCubic, seconds: 0.2f);

    private ChatRow TemplateOf(ChatItem item) => item.Type switch
    {
        ChatItemType.MyMessage => MyMessage,
        ChatItemType.OtherMessage => OtherMessage,
        ChatItemType.MyRequest => MyRequest,
        ChatItemType.OtherRequest => OtherRequest,
        ChatItemType.Clicker => Clicker,
        _ => TeamUpdate,
    };

    private void ShowState()
    {
        LoadingState.SetActive(_room is null);
        EmptyState.SetActive(_room is not null && Lines.Count == 0);
    }

    private void Look()
    {
        // The player is added in case the room doesn't list them, and Distinct prevents counting
        // them twice: with 7 and 9 present and the player being 7, the result is 2.
        OnlineMemberCountLabel.Text = _room is null || _teams.MyTeam is not { } team ? ""
            : !ServiceLocator.Social.Chat.IsConnected ? Loc.alize("guild_chat_lost")
            : TeamTexts.Capacity("guild_online", _room.PlayersCurrentlyHere.Keys.Append(GameState.Player.Id).Distinct().Count(), team.Roster.Count);
        LoadingText.Text = Loc.alize(App.Clock.RealTime - _waitingSince > PatienceSeconds ? "guild_chat_offline" : "guild_chat_reloading_title");
        long wait = _teams.SecondsUntilNextSend(Help);
        RequestButton.IsInteractable = wait == 0;
        RequestText.Text = wait == 0 ? Loc.alize("guild_ask_for_gems") : StringUtils.FormatTime(TimeSpan.FromSeconds(wait), 2);
    }

    /// <summary>Sends the message. While offline it stays in the field, since it couldn't be delivered.</summary>
    private void OnMessageSubmitted()
    {
        string text = Message.Text.Trim().ReplaceSmartQuotes();
        if (text.Length > 0 && _room is { } room && ServiceLocator.Social.Chat.IsConnected)
        {
            // Cleared at once so that the player can go on typing. Follow restores the text if
            // needed.
            Message.Text = "";
            Follow(room.SendUserMessage(text), text).WrapErrors();
        }
    }

    private void OnGreetingClicked(string key)
    {
        if (_room is not null && ServiceLocator.Social.Chat.IsConnected && _teams.SendGenericTeamsChat(new() { Key = new() { Key = key } }, ChatMessageSubType.None) is { } id)
        {
            Follow(id, text: "").WrapErrors();
        }
    }

    /// <summary>Puts the text back into the field if the services have rejected the message because the player sends too many.</summary>
    private async Task Follow(string messageId, string text)
    {
        // The message only counts as rejected if CheckLine returns true and the current room lacks
        // its id. Without a room, the comparison is null != false, which is true, so it counts as
        // heard.
        bool isHeard = !await ServiceLocator.Social.Chat.CheckLine() || _room?.LoadedMessages.Exists(message => message.UniqueId == messageId) != false;
        if (!isHeard && !IsDestroyed)
        {
            // Text typed in the meantime takes precedence over the rejected one. Greetings pass an
            // empty text, so they leave the field as it is.
            Message.Text = Message.Text.Length == 0 ? text : Message.Text;
            FlyUpText.PlayGeneric(Loc.alize("guild_chat_too_fast"), 0, system: true).WrapErrors();
        }
    }

    private async Task OnRequestClicked()
    {
        Stats.Count(StatsAction.request_send, (StatsProp.request_type, Help));
        var reply = await _teams.PostTeamRequest(Help);
        if (!reply.Successful)
        {
            TeamDialog.TellFailure();
        }
        else if (!IsDestroyed && _chat is not null)
        {
            // Updates the button immediately instead of at the next beat.
            Look();
            await Refresh(followsMe: true);
        }
    }
}
