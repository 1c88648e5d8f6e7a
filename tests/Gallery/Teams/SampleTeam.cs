/*
 * Plays the server for teams: it describes the player's team, its requests for gems, its chat and
 * the other teams. Connect swaps in a socket for the chat and starts the managers; afterwards
 * Answer serves each request by a word in its address. The JSON is built anew at each call from
 * the properties and from times relative to Now. Ids tie the parts together: members start at 100,
 * applicants at 200 and other teams at 20, while the player's team is 7 and its room team-7.
 */
using System.Text.Json.Nodes;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>Fake services with a team, its members and chat, and other teams.</summary>
internal sealed class SampleTeam : SampleServices
{
    /// <summary>The player's role; -1 for a player without a team.</summary>
    public int Role { get; init; } = 2;

    /// <summary>
    /// Doesn't count the player, who is appended to the roster: 8 gives nine entries.
    /// </summary>
    public int Members { get; init; } = 8;

    /// <summary>
    /// If false, both the chat's history and the requests of the members are empty.
    /// </summary>
    public bool IsTalking { get; init; } = true;

    /// <summary>Number of players who have asked to join.</summary>
    public int Waiting { get; init; } = 3;

    /// <summary>Number of teams that the player can join.</summary>
    public int Teams { get; init; } = 9;

    /// <summary>
    /// If false, the chat's socket never finishes opening.
    /// </summary>
    public bool HasLine { get; init; } = true;

    public string Name { get; init; } = "Night Owls";

    /// <summary>The team event, or null.</summary>
    public SampleTeamEvent? Event { get; init; }

    /// <summary>
    /// Unix seconds of the game's time, so ages such as "60 seconds ago" stay right when the game's
    /// clock is moved.
    /// </summary>
    private static long Now => new DateTimeOffset(GameTime.Now).ToUnixTimeSeconds();

    /// <summary>Adds the player to the team without connecting the sample game to all services.</summary>
    public void Join()
    {
        ServiceLocator.Requests = new HttpRequestManager(this);
        // Hands the team part the same data that the server would send at the start, without
        // starting the chat or the event.
        ServiceLocator.Social.Teams.Init(new InitSocialResult { RawResponse = Json.ReadObject(Init().ToJsonString())! });
        MakeTeams();
    }

    protected override async Task Connect()
    {
        // Has to be set before Chat.Init, which needs it to connect. Without a line the task stays
        // pending until the token is cancelled; the continuation is there to give it the socket's
        // type.
        GameApp.Current.OpenSocket = (_, end) => HasLine ? Task.FromResult<System.Net.WebSockets.WebSocket>(new SampleLine(Room())) : Task.Delay(-1, end).ContinueWith<System.Net.WebSockets.WebSocket>(_ => throw new IOException(), end);
        await base.Connect();
        ServiceLocator.Chat.Init();
        MakeTeams();
        if (Event is not null)
        {
            GameState.Player.PlayerStats = new() { GamesPlayed = 12 };
            // Gives the player a state for the event under the same id that the event has in the
            // server's answer.
            GameState.Player.TeamEventStates[Event.Id] = new() { EventId = Event.Id };
        }
    }

    private static void MakeTeams()
    {
        // The ids begin with those that Request builds, r4711 for the player and r104 for a
        // member. They are added before the teams start.
        GameState.Player.RecentRequestsClicked.Add(["r4711-101", "r104-104"]);
        ServiceLocator.Teams.Init();
    }

    /// <summary>
    /// The first match wins. Any address not listed, such as for saving or accepting, is answered
    /// with the team as it was, so changes aren't kept. An event action is only valid in a scene
    /// that sets Event.
    /// </summary>
    protected override JsonObject Answer(string address, JsonNode? body) =>
        address.Contains("Recommend", StringComparison.Ordinal) || address.Contains("Search", StringComparison.Ordinal) ? new() { ["Results"] = Others() }
        : address.Contains("GetSummaries", StringComparison.Ordinal) ? new() { ["TeamSummaries"] = Others() }
        : address.Contains("EventAction", StringComparison.Ordinal) ? Event!.Answer(address, Me)
        : new() { ["NewTeam"] = Team(), ["TeamMemberState"] = new JsonObject() };

    /// <summary>
    /// For a Role below 0, MyTeam is null and the list of rooms empty, so the game sees a player
    /// without team or chat. The room's id must equal the one in Room and Line. EventInit is null
    /// without an event.
    /// </summary>
    protected override JsonObject Init() => new()
    {
        ["CurrentPlayer"] = Profile(Me),
        ["AvatarOptions"] = new JsonArray("fox"),
        ["TeamConfiguration"] = new JsonObject
        {
            ["MaxGuildSizeDefault"] = 50,
            ["TeamRequestConfiguration"] = new JsonObject
            {
                ["CoinRequest"] = new JsonObject { ["ReceiverLimitCount"] = 1, ["ReceiverLimitFreq"] = 28800, ["ClickerLimitCount"] = 20, ["ClickerLimitFreq"] = 86400 },
            },
        },
        ["TeamEmblemOptions"] = new JsonArray(
            "bolt", "clover", "crown", "dice", "dragon", "fire", "fox", "gem", "ghost", "koala", "lion", "ninja", "owl", "panda", "penguin", "robot", "rocket",
            "shield", "star", "swords", "tiger", "trophy", "unicorn", "volcano"),
        ["MyTeam"] = Team(),
        ["EventInit"] = Event?.Init(Me, Now),
        ["Chat"] = new JsonObject
        {
            ["Enabled"] = true,
            ["ChatUrl"] = "ws://localhost/",
            ["Rooms"] = Role < 0 ? [] : new JsonArray(new JsonObject { ["RoomId"] = "team-7", ["MaxHistory"] = 100, ["Signature"] = "s", ["RoomType"] = "Team", ["Language"] = "en-US" }),
        },
    };

    /// <summary>
    /// Only a Role above 0 sees applicants: 3 waiting are the ids 200 to 202. If the player isn't
    /// the leader, member 100 gets role 2, so a team with members has exactly one leader; member
    /// 102 has role 1. Each call needs new objects, because a JsonNode can have only one parent.
    /// </summary>
    private JsonObject? Team() => Role < 0 ? null : new()
    {
        ["TeamId"] = 7,
        ["AppId"] = 1,
        ["Language"] = "en-US",
        ["TeamName"] = Name + "#7",
        ["Emblem"] = "owl",
        ["MaxCapacity"] = 50,
        ["JoinPolicy"] = 1,
        ["TotalProgressionScore"] = 1240,
        ["WeeklyRequestVolume"] = 31,
        ["PendingRequests"] = new JsonArray([.. Enumerable.Range(0, Role > 0 ? Waiting : 0).Select(i => new JsonObject { ["PlayerId"] = 200 + i })]),
        ["Roster"] = new JsonArray([.. Enumerable.Range(0, Members).Select(i => Member(100 + i, i == 0 && Role < 2 ? 2 : i == 2 ? 1 : 0)).Append(Member(Me, Role))]),
    };

    /// <summary>
    /// Three of the members have an open request: the player, 102 and 104. The last one lists the
    /// player among its helpers, so both sides of helping are on show.
    /// </summary>
    private JsonObject Member(long id, int role) => new()
    {
        ["PlayerId"] = id,
        ["Role"] = role,
        ["JoinedOn"] = 1,
        ["OutstandingRequests"] = !IsTalking ? [] : id switch
        {
            Me => new JsonArray(Request(Me, 5400, 101, 103)),
            102 => new JsonArray(Request(102, 4000, 104)),
            104 => new JsonArray(Request(104, 900, 101, 102, Me)),
            _ => [],
        },
    };

    /// <summary>
    /// The id comes from the owner, so each member can have just one request. Helpers follow at
    /// intervals of ten minutes: for a request 5400 seconds old, the first helped 4800 seconds ago
    /// and the second 4200. Only the help of 101 is already claimed. The payloads are JSON inside
    /// strings, not nested objects.
    /// </summary>
    private static JsonObject Request(long owner, int secondsAgo, params long[] helpers) => new()
    {
        ["UniqueId"] = FormattableString.Invariant($"r{owner}"),
        ["PlayerId"] = owner,
        ["PostedOn"] = Now - secondsAgo,
        ["ExpiresOn"] = Now + 50000,
        ["Type"] = "CoinRequest",
        ["ClickerMax"] = 5,
        ["ClickerPayload"] = """{"Grants":[{"grantType":"ResourceGrant","grantSubjectId":"e_resource_xp","grantAmount":5}]}""",
        ["ReceiverPayload"] = """{"Grants":[{"grantType":"ResourceGrant","grantSubjectId":"e_resource_gems","grantAmount":1}]}""",
        ["Clickers"] = new JsonArray([.. helpers.Select((id, i) => new JsonObject { ["PlayerId"] = id, ["ClickedOn"] = Now - secondsAgo + 600 * (i + 1), ["Claimed"] = id == 101 })]),
    };

    /// <summary>
    /// What the socket sends about the room: members 100 and 102 are present, and the history runs
    /// from the oldest line to the newest. Author 0 marks news about the team.
    /// </summary>
    private JsonObject Room() => new()
    {
        ["Successful"] = true,
        ["RoomId"] = "team-7",
        ["RoomType"] = "Team",
        ["OtherPlayers"] = new JsonArray(new JsonObject { ["PlayerId"] = 100 }, new JsonObject { ["PlayerId"] = 102 }),
        ["History"] = !IsTalking ? [] : new JsonArray(
            Line(101, 9000, "Who wants to play tonight? I still have two matches open, and nobody to beat me. 🎲"),
            Line(0, 8000, "Kim has joined the team"),
            Line(Me, 7000, "Me!"),
            Line(103, 6000, "أهلا بالجميع! من يلعب الليلة؟"),
            Line(100, 3000, "<b>Great</b> roll today 🔥🔥"),
            Line(Me, 600, "Thank you all for the gems! I had only three left, and then that last round came and I rolled six sixes in a row. Can you believe it?"),
            Line(102, 60, "No way 😂")),
    };

    /// <summary>
    /// An author of 0 makes it a team update instead of a user's message. Each line gets a new
    /// Guid, so ids differ from call to call.
    /// </summary>
    private static JsonObject Line(long author, int secondsAgo, string text) => new()
    {
        ["UniqueId"] = Guid.NewGuid().ToString(),
        ["MessageType"] = author > 0 ? "UserMessage" : "TeamUpdate",
        ["SentBy"] = author,
        ["SentOn"] = Now - secondsAgo,
        ["RoomId"] = "team-7",
        ["Language"] = "en-US",
        ["Text"] = text,
    };

    /// <summary>
    /// Single rows show special cases: i = 2 waits for an answer, i = 3 is full with 50 of 50, and
    /// i = 5 asks for level 10. Rows 1, 4 and 7 have join policy 1, the others 0. Names and emblems
    /// repeat after nine, but the ids go on.
    /// </summary>
    private JsonArray Others() => new([.. Enumerable.Range(0, Teams).Select(i => new JsonObject
    {
        ["TeamId"] = 20 + i,
        ["TeamName"] = new[] { "Lucky Sevens", "The Most Excellent Order of Dice", "Seis Doble", "الفريق الذهبي الكبير", "Snake Eyes", "Full House", "Rollers", "Yahoo", "Cubes" }[i % 9],
        ["MemberCount"] = i == 3 ? 50 : 12 + i,
        ["MemberCapacity"] = 50,
        ["IsAwaiting"] = i == 2,
        ["TeamLanguage"] = "en-US",
        ["TeamEmblem"] = new[] { "clover", "crown", "dice", "fire", "ghost", "koala", "rocket", "swords", "tiger" }[i % 9],
        ["IsNewbie"] = false,
        ["TeamJoinPolicy"] = i % 3 == 1 ? 1 : 0,
        ["WeeklyRequestVolume"] = 12,
        ["MinLevel"] = i == 5 ? 10 : 0,
        ["TotalProgressionScore"] = 260,
    })]);

    /// <summary>Players who ask to join have no team yet.</summary>
    protected override JsonObject Profile(long id)
    {
        var profile = base.Profile(id);
        profile["LastSeenTimestamp"] = Now - 5000;
        // The player is asked about separately, since only Role decides there. Others belong to
        // team 7 if their id is below 200; the applicants from 200 on get 0.
        profile["GuildId"] = (id == Me ? Role >= 0 : id < 200) ? 7 : 0;
        profile["GuildEmblem"] = "owl";
        // A string that itself contains JSON. It repeats the level from the base profile, so that
        // both places agree.
        profile["ClientTrustedMeta"] = $$"""{"XpLevel":{{profile["Level"]}}}""";
        return profile;
    }
}
