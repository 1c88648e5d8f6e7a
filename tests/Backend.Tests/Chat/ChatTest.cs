/*
 * Tests team chat and the team notifications that accompany it, with two kinds of clients. Most
 * tests run whole games: Enter signs one in, Room waits for its team room, Say sends a message,
 * and Until advances a game's time until a condition holds. Nothing arrives in a game unless it is
 * advanced, so checks on received data go through Until first. The tests of passes and invalid
 * messages use plain sockets instead, to send requests that differ from what a game would send;
 * there, Join enters a room and returns the backend's answer.
 */
using Studio.Game;

namespace Studio.Backend.Tests;

/// <summary>
/// The tests share one backend, so teams and a shifted clock remain for the tests that run later.
/// Only the restart test starts its own.
/// </summary>
public sealed class ChatTest(TestBackend backend) : IClassFixture<TestBackend>
{
    [Fact]
    public async Task Team_members_can_chat_and_a_removed_member_gets_no_more_messages()
    {
        using var ana = await Enter();
        using var ben = await Enter();
        var heard = new List<string>();
        Assert.Equal(0, await ana.Do(() => ana.Social.Teams.CreateTeam("Talkers", 0, "fox", TeamJoinPolicy.TeamPolicyOpen, 0, 1)));
        var anas = await Room(ana);
        await Say(ana, anas, "Hello?");
        await Until(ana, () => anas.LoadedMessages.Count == 1);
        await ben.Do(() => ben.Social.Teams.JoinTeam(ana.Social.Teams.MyTeam!.TeamId, 1, 0));
        var bens = await Room(ben);
        // Ben also gets what was written before he joined. News has a localization key instead of
        // plain text, so the key is compared where there is one.
        Assert.Equal(["Hello?", "guild_news_joined"], bens.LoadedMessages.Select(message => message.LocBlob?.Key.Key ?? message.Text));
        await Until(ana, () => anas.LoadedMessages.Count == 2);
        // Registered after the first two messages, so heard counts only the later ones.
        bens.OnNewMessageReceived += message => heard.Add(message.Text);

        long id = ben.Social.Profiles.Me!.PlayerId;
        await Until(ana, () => anas.IsPlayerOnline(id));
        Assert.True(bens.IsPlayerOnline(ana.Social.Profiles.Me!.PlayerId));
        // The filter must replace the whole word but leave the place name alone, which contains
        // another rude word.
        await Say(ana, anas, "What the fuck, Scunthorpe!");
        await Until(ben, () => heard.Count == 1);
        Assert.Equal("What the ****, Scunthorpe!", Assert.Single(heard));

        // Text that players have typed into a localized message is filtered, too.
        var words = new LocalizationBlob { Key = new() { Sheet = LocalizationSheet.General, Key = "greeting" }, Substitutions = { ["name"] = new() { Literal = "shit" } } };
        await ana.Do(() => Task.FromResult(anas.SendLocalizedTypedUserMessage(words, ChatMessageSubType.PurchaseExtraTeamEventScores)));
        await Until(ben, () => heard.Count == 2);
        Assert.Equal("****", bens.LoadedMessages[^1].LocBlob?.Substitutions["name"].Literal);

        // A player who was removed from the team gets no more messages.
        Assert.True(await ana.Do(() => ana.Social.Teams.KickPlayer(ana.Social.Teams.MyTeam!.GetMember(id)!)));
        await Until(ana, () => !anas.IsPlayerOnline(id));
        await Until(ben, () => ben.Social.Chat.GetFirstRoomByType(ChatRoomType.Team) is null);
        await Until(ben, () => ben.Social.Teams.MyTeam is null);
        // Ana's own copy shows when the message has been delivered. Only then does it mean
        // something that Ben's count is still 2.
        await Say(ana, anas, "He is gone");
        await Until(ana, () => anas.LoadedMessages.Count == 6);
        Assert.Equal(2, heard.Count);
    }

    [Fact]
    public async Task Team_members_are_notified_immediately_of_help_requests_and_helpers()
    {
        using var ana = await Enter();
        using var ben = await Enter();
        Assert.Equal(0, await ana.Do(() => ana.Social.Teams.CreateTeam("Quick helpers", 0, "fox", TeamJoinPolicy.TeamPolicyOpen, 0, 1)));
        Assert.Equal(0, await ben.Do(() => ben.Social.Teams.JoinTeam(ana.Social.Teams.MyTeam!.TeamId, 1, 0)));
        // Ana's game has to know that Ben is a member before the request is made.
        await Until(ana, () => ana.Social.Teams.MyTeam!.Roster.Count == 2);

        (TeamMember Member, TeamMemberRequest Request)? asked = null;
        var helpers = new List<long>();
        // Both handlers are registered before the request exists, so that no notification is
        // missed.
        ben.Social.Teams.OnNewRequestPosted += (member, request) => asked = (member, request);
        ana.Social.Teams.OnNewRequestClickers += (_, _, clickers) => helpers.AddRange(clickers.Select(clicker => clicker.PlayerId));
        var own = (await ana.Do(() => ana.Social.Teams.CreateRequest(TeamMemberRequest.RequestTypeCoins, null))).NewRequest!;
        await ana.Do(ana.Social.Teams.RefreshMyTeam);
        await Until(ben, () => asked is not null);
        // The two games have separate objects for the same request, so the IDs are compared.
        Assert.Equal((own.PlayerId, own.UniqueId), (asked!.Value.Member.PlayerId, asked.Value.Request.UniqueId));
        await ben.Do(() => ben.Social.Teams.ClickRequest(asked.Value.Member, asked.Value.Request, null));
        await Until(ana, () => helpers.Count > 0);
        Assert.Equal([ben.Social.Profiles.Me!.PlayerId], helpers);
    }

    [Fact]
    public async Task A_late_refresh_response_does_not_restore_a_team_that_the_player_left()
    {
        // Holds back the answer to the refresh until Release is called.
        using var connection = new LateAnswer("Refresh");
        using var ana = await Enter(connection: connection);
        Assert.Equal(0, await ana.Do(() => ana.Social.Teams.CreateTeam("Short-lived", 0, "fox", TeamJoinPolicy.TeamPolicyOpen, 0, 1)));
        bool isRefreshed = false;
        Assert.True(await ana.Do(async () =>
        {
            // The order matters: the refresh is under way before Ana leaves, and its answer, which
            // still contains the team, is released only afterwards.
            var refresh = ana.Social.Teams.RefreshMyTeam();
            await connection.IsUnderWay;
            bool isLeft = await ana.Social.Teams.LeaveTeam(0);
            connection.Release();
            isRefreshed = await refresh;
            return isLeft;
        }));
        // The refresh still counts as successful, although its outdated team must not be applied.
        Assert.True(isRefreshed);
        Assert.Null(ana.Social.Teams.MyTeam);
    }

    /// <summary>A change that the player makes in the meantime isn't overwritten, and ten notifications only cause one more request.</summary>
    [Fact]
    public async Task Concurrent_team_refreshes_are_combined_and_keep_new_changes()
    {
        using var connection = new LateAnswer("Refresh");
        using var ana = await Enter(connection: connection);
        var teams = ana.Social.Teams;
        Assert.Equal(0, await ana.Do(() => teams.CreateTeam("Patience", 0, "fox", TeamJoinPolicy.TeamPolicyOpen, 0, 1)));
        await ana.Do(async () =>
        {
            var first = teams.RefreshMyTeam();
            await connection.IsUnderWay;
            // These ten calls start while the first one is still waiting for its answer.
            var others = Enumerable.Range(0, 10).Select(_ => teams.RefreshMyTeam()).ToList();
            // Made after the first refresh was sent, so that an outdated answer could overwrite
            // it. The request must still be in the roster once all refreshes are done.
            var asked = (await teams.CreateRequest(TeamMemberRequest.RequestTypeCoins, null)).NewRequest!;
            connection.Release();
            await Task.WhenAll(others.Append(first));
            Assert.NotNull(teams.MyTeam!.Roster.Single().GetTeamMemberRequest(asked.UniqueId));
            return true;
        });
        // Eleven calls lead to two requests: the first one, and one that the other ten share.
        Assert.Equal(2, connection.Count);
    }

    [Fact]
    public async Task Chat_reconnects_and_delivers_unsent_messages_after_a_backend_restart()
    {
        // This test stops its backend, so it can't use the shared one. The folder outlasts the
        // restart and keeps the stored messages.
        string folder = Directory.CreateTempSubdirectory("chat-").FullName;
        var services = await BackendApp.Start(folder, settings: [TestBackend.LastingAddress]);
        string address = services.Address;
        using var ana = await Enter(address);
        Assert.Equal(0, await ana.Do(() => ana.Social.Teams.CreateTeam("Patient", 0, "fox", TeamJoinPolicy.TeamPolicyOpen, 0, 1)));
        var room = await Room(ana);
        await Say(ana, room, "before");
        await Until(ana, () => room.LoadedMessages.Count == 1);
        await services.DisposeAsync();
        // The connection is lost, but the game doesn't know that yet.
        await Say(ana, room, "too late");
        // Separates the two cases: the message before this was sent on a dead connection, the next
        // one is sent while the game knows that it is offline.
        await Until(ana, () => !ana.Social.Chat.IsConnected);
        await Say(ana, room, "meanwhile");

        // The same address lets the game find the backend again, and the same folder brings back
        // the team and the first message.
        await using (services = await BackendApp.Start(folder, settings: ["--urls=" + address]))
        {
            // The room is looked up again in each round, not taken from the variable that was
            // filled before the restart.
            await Until(ana, () => ana.Social.Chat.GetFirstRoomByType(ChatRoomType.Team)!.LoadedMessages.Count == 3);
            Assert.Equal(["before", "too late", "meanwhile"], (await Room(ana)).LoadedMessages.Select(message => message.Text));
        }

        // The second backend has been disposed of at the end of the block above, so it no longer
        // uses the folder.
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public async Task A_chat_room_pass_works_only_for_its_owner_and_messages_are_rate_limited()
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        using var ben = await TestPlayer.Enter(backend.Address);
        var pass = (await ana.Ask("Team/Create", ("TeamName", "Passes"), ("Emblem", "fox"))).RawResponse.SafeGetDict("ChatRoom")!;
        string room = pass.SafeGetString("RoomId");
        using var line = await TestSocket.Open(ana);
        using var stranger = await TestSocket.Open(ben);
        // Ben presents Ana's pass and is refused.
        Assert.False((await Join(stranger, pass)).SafeGetBool("Successful"));
        // The pass is Ana's own, but it isn't accepted with the censoring turned off.
        Assert.False((await Join(line, pass, isCensored: false)).SafeGetBool("Successful"));
        Assert.True((await Join(line, pass)).SafeGetBool("Successful"));

        // Four posts, of which two are delivered. The stranger isn't in the room, and "Twice"
        // repeats an ID, so "Once" is heard first and the long text next, cut from 751 to 750
        // characters.
        await Post(stranger, "a stranger");
        await Post(line, "Once", "one id");
        await Post(line, "Twice", "one id");
        await Post(line, new string('x', 751));
        Assert.Equal("Once", (await line.Hear("NewMessage")).SafeGetString("Text"));
        Assert.Equal(750, (await line.Hear("NewMessage")).SafeGetString("Text").Length);
        // Far more than the rate limit allows at once.
        for (int i = 0; i < 30; i++)
        {
            await Post(line, "again");
        }

        // The line has posted 34 messages by now, but the history has only 20. Joining again is
        // how the test reads the history.
        Assert.Equal(20, (await Join(line, pass)).SafeGetList("History")!.Count);
        // After two minutes, the limit no longer blocks a new message.
        backend.Time.Ahead += TimeSpan.FromMinutes(2);
        await Post(line, "later");
        // The condition is needed because copies of "again" may arrive first.
        await line.Hear("NewMessage", message => message.SafeGetString("Text") == "later");

        // After leaving the team, the old pass is no longer valid.
        await ana.Ask("Team/Leave");
        Assert.False((await Join(line, pass)).SafeGetBool("Successful"));

        // Without an ID, each message gets a new one, so only those with an explicit ID can count
        // as repetitions.
        Task Post(TestSocket socket, string text, string? id = null) => socket.Send("PostUserMessage", new()
        {
            ["UniqueId"] = id ?? Guid.NewGuid().ToString(),
            ["Text"] = text,
            ["Room"] = room,
            ["Language"] = "EN",
            ["Persist"] = true,
        });
    }

    /// <summary>Other players' games couldn't read such messages, and could no longer join the room.</summary>
    [Fact]
    public async Task Invalid_localized_chat_messages_are_not_delivered()
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        var pass = (await ana.Ask("Team/Create", ("TeamName", "Well read"), ("Emblem", "fox"))).RawResponse.SafeGetDict("ChatRoom")!;
        using var line = await TestSocket.Open(ana);
        await Join(line, pass);
        // The first five are wrong in different ways: numbers that are too large and in place of
        // objects, no key, incomplete JSON and an unknown member. Only the last one is valid.
        foreach (string blob in new[] { "{\"key\":1e999}", "{\"key\":{\"sheet\":1e999}}", "{}", "[", "{\"key\":{\"key\":\"a\"},\"nonsense\":1}", "{\"key\":{\"key\":\"greeting\"}}" })
        {
            await line.Send("PostUserLocalizedTypedMessage", new()
            {
                ["UniqueId"] = Guid.NewGuid().ToString(),
                ["Text"] = blob,
                ["Room"] = pass["RoomId"],
                ["Language"] = "EN",
                ["LocBlob"] = blob,
                ["Persist"] = true,
            });
        }

        // The valid message was sent last, so its arrival shows that the others have had their
        // turn. The history must then contain it alone.
        await line.Hear("NewMessage");
        var history = (await Join(line, pass)).SafeGetList("History")!.Cast<Dictionary<string, object?>>();
        Assert.Equal("greeting", LocalizationBlob.Parser.ParseJson(Assert.Single(history).SafeGetString("LocBlob")).Key.Key);
    }

    /// <summary>
    /// Sends a copy of the pass, so the caller's dictionary stays unchanged and can be used again.
    /// The metadata is sent under another name than the pass has for it.
    /// </summary>
    private static async Task<Dictionary<string, object?>> Join(TestSocket socket, Dictionary<string, object?> pass, bool isCensored = true)
    {
        await socket.Send("JoinRoom", new(pass) { ["GameMeta"] = pass["GameMetaData"], ["Censored"] = isCensored });
        return await socket.Hear("RoomJoinResult");
    }

    /// <summary>
    /// Completes when the game has taken the message, not when the room has it, so callers wait for
    /// its arrival with Until. It also works without a connection.
    /// </summary>
    private static Task Say(TestGame game, ChatRoom room, string text) => game.Do(() => Task.FromResult(room.SendUserMessage(text)));

    /// <summary>
    /// Signs in a new game, on the shared backend if no address is given. The steps build on each
    /// other: the social services need the identity, and the player is made last. The caller
    /// disposes of the game.
    /// </summary>
    private async Task<TestGame> Enter(string? address = null, HttpMessageHandler? connection = null)
    {
        var game = new TestGame(address ?? backend.Address, connection: connection, hasLine: true);
        await game.Identify();
        Assert.True((await game.EnterSocial()).Successful);
        await game.MakePlayer();
        return game;
    }

    /// <summary>
    /// The room appears only some time after the team has been created or joined, so this waits for
    /// it.
    /// </summary>
    private static async Task<ChatRoom> Room(TestGame game)
    {
        await Until(game, () => game.Social.Chat.GetFirstRoomByType(ChatRoomType.Team) is not null);
        return game.Social.Chat.GetFirstRoomByType(ChatRoomType.Team)!;
    }

    /// <summary>
    /// Advances only the given game, by 0.05 seconds per round and at most 2000 rounds, which is
    /// 100 seconds of game time. The short real delay gives the backend time to answer. The
    /// condition is evaluated once more at the end, so it must stay true once it is met.
    /// </summary>
    private static async Task Until(TestGame game, Func<bool> condition)
    {
        for (int i = 0; i < 2000 && !condition(); i++)
        {
            game.Advance(TimeSpan.FromSeconds(0.05));
            await Task.Delay(5);
        }

        Assert.True(condition());
    }
}
