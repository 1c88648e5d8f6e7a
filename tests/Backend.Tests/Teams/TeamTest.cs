/*
 * Checks the rules of teams from the players' side: roles, joining, searching, help requests, chat
 * history, limits for one network, and what happens to inactive members and leaders. Players send
 * actions with Ask and read the answers as dictionaries, while a TestSocket hears the messages
 * that the services send on their own. Most tests share one backend, with its clock and its teams,
 * so they use different team names. Those that shut the services down or depend on the order of
 * recommendations start their own. The helpers at the end found teams, join them and take single
 * values from the answers.
 */
using Studio.Game;

namespace Studio.Backend.Tests;

public sealed class TeamTest(TestBackend backend) : IClassFixture<TestBackend>
{
    /// <summary>
    /// The codes are compared with ErrorCode in the answers, where 0 means success. They are
    /// written out here as numbers so that a changed code in the services makes the tests fail.
    /// </summary>
    private const int SecondTeam = 15001;
    private const int NotInTeam = 15004;
    private const int LeaderCannotLeave = 15005;
    private const int LevelTooLow = 15006;
    private const int Waiting = 15007;
    private const int NoRight = 15012;

    [Fact]
    public async Task Team_members_can_only_do_what_their_role_allows()
    {
        using var ana = await Found("Judges");
        using var ben = await TestPlayer.Enter(backend.Address);
        using var cleo = await TestPlayer.Enter(backend.Address);
        using var line = await TestSocket.Open(ana);
        long team = (await Team(ana))!.SafeGetLong("TeamId");
        // Teams made by Found require level 5, so level 4 is refused before an application is
        // recorded.
        Assert.Equal(LevelTooLow, (await Join(ben, team, level: 4)).ErrorCode);
        // This answer has an error code although the application was accepted. It tells the game
        // that the leader has yet to decide, so Successful can't be used to check it.
        Assert.Equal(Waiting, (await Join(ben, team)).ErrorCode);
        await HearOfTeam(line);
        Assert.Equal([ben.Id], Ids((await Team(ana))!, "PendingRequests"));
        // Cleo hasn't applied yet, so there is nothing to approve.
        Assert.Equal(NotInTeam, (await ana.Ask("Team/ApproveInvite", ("PlayerId", cleo.Id))).ErrorCode);
        Assert.Equal([ana.Id, ben.Id], Ids((await ana.Ask("Team/ApproveInvite", ("PlayerId", ben.Id))).RawResponse.SafeGetDict("NewTeam")!, "Roster"));
        // The team and its emblem are also part of the profile that players outside the team see.
        Assert.Equal((team, "lion"), await Seen(cleo, ben));

        await Join(cleo, team);
        // All actions get the same arguments, with a valid player, name and emblem, so that only
        // the missing right can be the reason for the refusal.
        foreach (string action in new[] { "ApproveInvite", "IgnoreInvites", "KickPlayer", "Abdicate", "Edit" })
        {
            Assert.Equal(NoRight, (await ben.Ask("Team/" + action, ("PlayerId", cleo.Id), ("TeamName", "Mine"), ("Emblem", "lion"))).ErrorCode);
        }

        // Cleo has applied, but an ordinary member isn't shown any applications.
        Assert.Empty(Ids((await Team(ben))!, "PendingRequests"));
        // Ben is still in the team. Further down, Ana may leave as its leader, because she is then
        // the last member.
        Assert.Equal(LeaderCannotLeave, (await ana.Ask("Team/Leave")).ErrorCode);
        Assert.True((await ana.Ask("Team/Abdicate", ("PlayerId", ben.Id))).Successful);
        // After handing over the lead, Ana may still approve players and remove ordinary members,
        // as the next lines show, but not the new leader.
        Assert.Equal(NoRight, (await ana.Ask("Team/KickPlayer", ("PlayerId", ben.Id))).ErrorCode);
        Assert.True((await ana.Ask("Team/ApproveInvite", ("PlayerId", cleo.Id))).Successful);
        Assert.Equal(SecondTeam, (await cleo.Ask("Team/Create", ("TeamName", "Others"), ("Emblem", "fox"))).ErrorCode);
        Assert.True((await ana.Ask("Team/KickPlayer", ("PlayerId", cleo.Id))).Successful);
        Assert.Null(await Team(cleo));
        // Join policy 0 opens the team, so that players no longer need to be approved.
        Assert.True((await ben.Ask("Team/Edit", ("TeamName", "Judges"), ("Emblem", "owl"), ("JoinPolicy", 0))).Successful);
        Assert.Equal((team, "owl"), await Seen(cleo, ana));

        // If the leader deletes the account, the next member becomes the leader.
        await ben.Game.Do(ben.Game.Accounts.DeleteUserAccount);
        Assert.True((await ana.Ask("Team/Leave")).Successful);
        // The team had no members left, so it must be gone from the search as well.
        Assert.Empty(await Find(cleo, "Judges"));
        Assert.Equal((0, ""), await Seen(cleo, ana));
    }

    [Fact]
    public async Task Active_teams_are_recommended_before_inactive_ones()
    {
        // The test needs its own services, because it compares which teams come first and lets all
        // of them become inactive.
        var services = new TestBackend();
        await services.InitializeAsync();
        var players = new List<TestPlayer>();
        for (int i = 0; i < 7; i++)
        {
            players.Add(await TestPlayer.Enter(services.Address));
        }

        // Four players in the first team, and two in the second.
        var teams = new List<string>();
        foreach (var members in new[] { players[..4], players[4..6] })
        {
            teams.Add($"Team of {members.Count}");
            var founded = await members[0].Ask("Team/Create", ("TeamName", teams[^1]), ("Emblem", "lion"), ("JoinPolicy", 0));
            foreach (var member in members[1..])
            {
                Assert.True((await member.Ask("Team/Join", ("TeamId", founded.RawResponse.SafeGetDict("NewTeam")!["TeamId"]), ("Level", 1))).Successful);
            }
        }

        // Both teams are equally new, so the one with more members comes first.
        Assert.Equal(teams, await Recommended());
        services.Time.Ahead += TimeSpan.FromDays(8);
        // After eight days, only a member of the smaller team returns. Its activity must now
        // outweigh the larger number of members of the other.
        await players[4].Game.EnterSocial();
        // The order is updated in the background, so this waits up to about ten seconds for it to
        // change.
        for (int i = 0; i < 100 && (await Recommended())[0] == teams[0]; i++)
        {
            await Task.Delay(100);
        }

        Assert.Equal([teams[1], teams[0]], await Recommended());
        players.ForEach(player => player.Dispose());
        await services.DisposeAsync();

        // The last player belongs to neither team. Other teams can be recommended, too, so only
        // the two founded here are kept, in the order of the answer.
        async Task<List<string>> Recommended() => [.. (await Names(players[6], "Team/Recommend", ("Level", 1), ("Count", 100))).Where(teams.Contains)];
    }

    [Fact]
    public async Task Teams_can_be_searched_by_name_and_are_recommended_by_level()
    {
        using var ana = await Found("Löwen");
        // The names are the same if case and accents are ignored, so the second team gets its id
        // appended, as in "LOWEN#" followed by the number.
        using var ben = await Found("LOWEN");
        using var cleo = await TestPlayer.Enter(backend.Address);
        long first = (await Team(ana))!.SafeGetLong("TeamId");
        long second = (await Team(ben))!.SafeGetLong("TeamId");
        Assert.Equal(["Löwen", "LOWEN#" + second], await Find(cleo, "lowe"));
        await Join(cleo, first);
        // No team has the id 4711. It is left out of the answer and doesn't make the whole request
        // fail.
        var found = (await cleo.Ask("Team/GetSummaries", ("TeamIds", new[] { first, second, 4711 }))).RawResponse.SafeGetList("TeamSummaries")!
            .Cast<Dictionary<string, object?>>().Select(team => (team.SafeGetLong("TeamId"), team.SafeGetBool("IsAwaiting"), team.SafeGetInt("MemberCount")));
        Assert.Equal([(first, true, 1), (second, false, 1)], found);
        // The team requires level 5, so it is recommended at exactly that level but not one below.
        Assert.Contains("Löwen", await Names(cleo, "Team/Recommend", ("Level", 5), ("Count", 100)));
        Assert.DoesNotContain("Löwen", await Names(cleo, "Team/Recommend", ("Level", 4), ("Count", 100)));
    }

    [Theory]
    [InlineData("abc", "lion", 15008)]
    [InlineData("<ab>", "lion", 15008)]
    [InlineData("1234567890123456789012345678901234567", "lion", 15009)]
    [InlineData("The Fuckers", "lion", 15010)]
    [InlineData("Fine", "../lion", 15011)]
    public async Task Bad_names_and_emblems_are_refused(string name, string emblem, int errorCode)
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        // "Fine" shows that four letters are enough, since only its emblem is refused. "<ab>" also
        // has four characters but gets the same code as the three of "abc". The long name has 37.
        Assert.Equal(errorCode, (await ana.Ask("Team/Create", ("TeamName", name), ("Emblem", emblem))).ErrorCode);
    }

    [Fact]
    public async Task Members_help_with_a_request_once_and_both_players_get_a_signed_grant()
    {
        using var ana = await Found("Helpers");
        using var ben = await TestPlayer.Enter(backend.Address);
        using var eve = await TestPlayer.Enter(backend.Address);
        await Join(ben, (await Team(ana))!.SafeGetLong("TeamId"));
        await ana.Ask("Team/ApproveInvite", ("PlayerId", ben.Id));
        using var line = await TestSocket.Open(ben);

        var request = (await ana.Ask("Team/CreateRequest", ("RequestType", "CoinRequest"))).RawResponse.SafeGetDict("NewRequest")!;
        string id = request.SafeGetString("UniqueId");
        Assert.Equal(ana.Id, (await line.Hear("NewMessage", news => news.SafeGetString("Subject") == "TeamRequest")).SafeGetLong("SentBy"));
        // The first request is still open, so a second one of the same type is refused.
        Assert.False((await ana.Ask("Team/CreateRequest", ("RequestType", "CoinRequest"))).Successful);
        // Players can't help themselves, and Eve can't help because she isn't in the team. Nobody
        // has helped after these attempts, so there is nothing to claim either.
        Assert.False((await ana.Ask("Team/ClickRequest", ("RequestId", id))).Successful);
        Assert.False((await eve.Ask("Team/ClickRequest", ("RequestId", id))).Successful);
        Assert.False((await ana.Ask("Team/ClaimRequest", ("RequestId", id), ("ClickingPlayer", ben.Id))).Successful);

        // Everything is done twice, as a game would do if it didn't get the first answer. The
        // second round must succeed again without adding a second helper.
        for (int i = 0; i < 2; i++)
        {
            var help = (await ben.Ask("Team/ClickRequest", ("RequestId", id), ("OwningPlayerId", ana.Id))).RawResponse;
            Assert.Single(help.SafeGetDict("NewRequest")!.SafeGetList("Clickers")!);
            Assert.Equal(Sign(help.SafeGetString("ClickPayload"), id, ana.Id, ben.Id), help["Signature"]);
            var claim = (await ana.Ask("Team/ClaimRequest", ("RequestId", id), ("ClickingPlayer", ben.Id))).RawResponse;
            Assert.Equal(Sign(claim.SafeGetString("Payload"), id, ana.Id, ben.Id), claim["Signature"]);
        }

        // There is one entry, although a second request was attempted and the help was sent twice.
        var state = (await ana.Ask("Team/Register")).RawResponse.SafeGetDict("TeamMemberState")!.SafeGetDict("RequestState")!.SafeGetDict("Types")!;
        Assert.Single(state.SafeGetDict("CoinRequest")!.SafeGetPidList("RecentSends")!);

        // Requests for help move with the player to the next team.
        await ana.Ask("Team/Leave");
        await ana.Ask("Team/Create", ("TeamName", "Somewhere else"), ("Emblem", "lion"));
        var me = (Dictionary<string, object?>)(await Team(ana))!.SafeGetList("Roster")![0]!;
        Assert.Equal(id, ((Dictionary<string, object?>)Assert.Single(me.SafeGetList("OutstandingRequests")!)!)["UniqueId"]);

        // Builds the signature as the game expects it: the MD5 hash of payload, build version,
        // request, asker and helper, joined by hyphens. The order matters, and it is the same for
        // helping and for claiming.
        string Sign(string payload, string requestId, long asker, long helper) =>
            HashUtils.CreateMD5($"{payload}-{ana.Game.App.Settings.XCodeBuildVersion}-{requestId}-{asker}-{helper}");
    }

    /// <summary>Otherwise, a player could get any number of gems from accounts that are created and deleted again.</summary>
    [Fact]
    public async Task Help_from_a_deleted_account_still_counts_towards_the_limit()
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        var team = (await ana.Ask("Team/Create", ("TeamName", "Come and go"), ("Emblem", "lion"))).RawResponse.SafeGetDict("NewTeam")!;
        string id = (await ana.Ask("Team/CreateRequest", ("RequestType", "CoinRequest"))).RawResponse.SafeGetDict("NewRequest")!.SafeGetString("UniqueId");
        for (int i = 0; i < 4; i++)
        {
            using var helper = await TestPlayer.Enter(backend.Address);
            await Join(helper, team.SafeGetLong("TeamId"));
            // The first three helpers are accepted. The fourth is refused, even though the
            // accounts of the other three no longer exist by then.
            Assert.Equal(i < 3, (await helper.Ask("Team/ClickRequest", ("RequestId", id))).Successful);
            await helper.Game.Do(helper.Game.Accounts.DeleteUserAccount);
        }
    }

    [Fact]
    public async Task Inactive_members_are_removed_from_an_open_team_that_is_nearly_full()
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        using var ben = await TestPlayer.Enter(backend.Address);
        using var cleo = await TestPlayer.Enter(backend.Address);
        using var dan = await TestPlayer.Enter(backend.Address);
        long team = (await ana.Ask("Team/Create", ("TeamName", "Full house"), ("Emblem", "lion"))).RawResponse.SafeGetDict("NewTeam")!.SafeGetLong("TeamId");
        foreach (var player in new[] { ben, cleo, dan })
        {
            await Join(player, team);
        }

        // Starting a match doesn't count as having played.
        await cleo.Ask("Match/FindMatch", ("IsBotMatch", true));
        // Ben and Dan have now played on one day, Cleo and Ana not at all.
        await Win(ben);
        await Win(dan);
        using var line = await TestSocket.Open(ana);

        // The team still has enough free places.
        backend.Time.Ahead += TimeSpan.FromHours(25);
        // Gives the services real time to remove somebody, so that the unchanged number of members
        // means something.
        await Task.Delay(1500);
        Assert.Equal(4, Ids((await Team(ana))!, "Roster").Count());
        Fill();
        backend.Time.Ahead += TimeSpan.FromMinutes(2);
        await HearOfTeam(line);
        // Cleo is the only one removed. Ana hasn't played either, but she leads the team.
        Assert.Equal([ana.Id, ben.Id, dan.Id], Ids((await Team(ana))!, "Roster"));

        // Players who have played on two days are never removed.
        await Win(ben);
        Fill();
        backend.Time.Ahead += TimeSpan.FromDays(6.5);
        await HearOfTeam(line);
        // Dan is removed after another 6.5 days, while Ben stays.
        Assert.Equal([ana.Id, ben.Id], Ids((await Team(ana))!, "Roster"));

        // Writes the count directly into the database, because filling the team with 49 real
        // players would take long. The roster itself doesn't change.
        void Fill() => backend.Run($"UPDATE teams SET member_count = 49 WHERE team_id = {team}");

        static async Task Win(TestPlayer player)
        {
            // The player has to be registered in the league before a score can be added.
            await player.Ask("League/Register");
            Assert.True((await player.Ask("League/IncrementScore", ("Amount", 50), ("AdToken", Guid.NewGuid().ToString()))).Successful);
        }
    }

    [Fact]
    public async Task Players_from_one_address_cannot_fill_a_team_or_its_join_requests()
    {
        using var ana = await Found("Everybody");
        using var ben = await TestPlayer.Enter(backend.Address, connection: new FromAddress("198.51.100.1"));
        long team = (await Team(ana))!.SafeGetLong("TeamId");
        // Two more players than one address may have among the applicants, as the count of 35
        // below shows.
        var strangers = await Task.WhenAll(Enumerable.Range(0, 37).Select(_ => TestPlayer.Enter(backend.Address, connection: new FromAddress("203.0.113.7"))));
        foreach (var stranger in strangers)
        {
            await Join(stranger, team);
        }

        long[] asked = Ids((await Team(ana))!, "PendingRequests").ToArray();
        Assert.Equal(35, asked.Length);
        // Ben comes from another address, so the limit reached by the strangers doesn't concern
        // him.
        Assert.Equal(Waiting, (await Join(ben, team)).ErrorCode);
        await ana.Ask("Team/IgnoreInvites", ("PlayerIds", asked));
        // A refused player can't apply again right away, so only Ben is listed afterwards.
        await Join(strangers[0], team);
        Assert.Equal([ben.Id], Ids((await Team(ana))!, "PendingRequests"));

        // If the team is opened, the refused players can join, too.
        await ana.Ask("Team/Edit", ("TeamName", "Everybody"), ("Emblem", "owl"), ("JoinPolicy", 0));
        foreach (var stranger in strangers)
        {
            await Join(stranger, team);
        }

        // Ana and 35 of the 37 strangers. The limit for one address holds for members as it does
        // for applicants, and Ben can still join from his own.
        Assert.Equal(36, Ids((await Team(ana))!, "Roster").Count());
        Assert.True((await Join(ben, team)).Successful);
        Array.ForEach(strangers, stranger => stranger.Dispose());
    }

    [Fact]
    public async Task Deleting_an_account_removes_the_player_from_the_team_and_its_chat_history()
    {
        using var ana = await Found("Farewell");
        using var ben = await TestPlayer.Enter(backend.Address);
        await Join(ben, (await Team(ana))!.SafeGetLong("TeamId"));
        await ana.Ask("Team/ApproveInvite", ("PlayerId", ben.Id));
        using var line = await TestSocket.Open(ana);
        await ben.Game.Do(ben.Game.Accounts.DeleteUserAccount);

        // The account is deleted before the team is updated, so the roster is only read once the
        // leader has been told.
        await HearOfTeam(line);

        Assert.Equal([ana.Id], Ids((await Team(ana))!, "Roster"));
        var room = (await ana.Ask("Team/Refresh")).RawResponse.SafeGetDict("ChatRoom")!;
        // JoinRoom expects under GameMeta what the answer about the team calls GameMetaData.
        room["GameMeta"] = room["GameMetaData"];
        await line.Send("JoinRoom", room);
        // Joining a team leaves an entry in the history. Ben's must have disappeared together with
        // his account.
        Assert.Empty((await line.Hear("RoomJoinResult")).SafeGetList("History")!);
    }

    [Fact]
    public async Task Repeatedly_joining_and_leaving_a_team_does_not_push_out_chat_messages()
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        var founded = (await ana.Ask("Team/Create", ("TeamName", "Revolving door"), ("Emblem", "lion"))).RawResponse;
        var room = founded.SafeGetDict("ChatRoom")!;
        room["GameMeta"] = room["GameMetaData"];
        using var line = await TestSocket.Open(ana);
        await line.Send("JoinRoom", room);
        await line.Send("PostUserMessage", new() { ["UniqueId"] = "a", ["Text"] = "Hello?", ["Room"] = room["RoomId"], ["Language"] = "EN", ["Persist"] = true });
        await line.Hear("NewMessage");
        // Each of the three players is new, and can therefore join as often as the first.
        for (int player = 0; player < 3; player++)
        {
            using var ben = await TestPlayer.Enter(backend.Address);
            int joined = 0;
            // Ends with the first refusal. Each player gets in ten times, and the eleventh attempt
            // fails.
            while (await Join(ben, founded.SafeGetDict("NewTeam")!.SafeGetLong("TeamId")) is { Successful: true })
            {
                joined++;
                await ben.Ask("Team/Leave");
            }

            Assert.Equal(10, joined);
        }

        await line.Send("JoinRoom", room);
        // The answer to the first JoinRoom had at most one entry, so the condition skips it if it
        // comes up here.
        var history = (await line.Hear("RoomJoinResult", answer => answer.SafeGetList("History")!.Count > 1)).SafeGetList("History")!.Cast<Dictionary<string, object?>>().ToList();
        // 31 entries are the message and one for each of the 3 × 10 times somebody joined. The
        // message is still the oldest one.
        Assert.Equal(("Hello?", 31), (history[0].SafeGetString("Text"), history.Count));
    }

    [Fact]
    public async Task Gifts_can_still_be_claimed_after_weeks_without_a_team()
    {
        using var ana = await Found("Short stay");
        using var ben = await TestPlayer.Enter(backend.Address);
        await Join(ben, (await Team(ana))!.SafeGetLong("TeamId"));
        await ana.Ask("Team/ApproveInvite", ("PlayerId", ben.Id));
        string id = (await ben.Ask("Team/CreateRequest", ("RequestType", "CoinRequest"))).RawResponse.SafeGetDict("NewRequest")!.SafeGetString("UniqueId");
        // Ana's help isn't claimed before Ben leaves, so it has to outlast the three weeks.
        await ana.Ask("Team/ClickRequest", ("RequestId", id), ("OwningPlayerId", ben.Id));
        await ben.Ask("Team/Leave");
        for (int week = 0; week < 3; week++)
        {
            backend.Time.Ahead += TimeSpan.FromDays(7);
            // Ben signs in every week, so he doesn't count as a player who has given up the game.
            await ben.Game.EnterSocial();
        }

        // Old requests are deleted within a second.
        await Task.Delay(1200);

        Assert.Equal(0, (await ben.Ask("Team/Create", ("TeamName", "Home again"), ("Emblem", "lion"))).ErrorCode);
        var me = (Dictionary<string, object?>)(await Team(ben))!.SafeGetList("Roster")![0]!;
        // The request has kept its id, so the game can still claim the help it was given under
        // that id.
        Assert.Equal(id, ((Dictionary<string, object?>)Assert.Single(me.SafeGetList("OutstandingRequests")!)!)["UniqueId"]);
        Assert.True((await ben.Ask("Team/ClaimRequest", ("RequestId", id), ("ClickingPlayer", ana.Id))).Successful);
    }

    [Fact]
    public async Task An_inactive_team_leader_is_replaced_by_the_next_active_member()
    {
        using var ana = await Found("Lost captain");
        using var ben = await TestPlayer.Enter(backend.Address);
        using var cleo = await TestPlayer.Enter(backend.Address);
        long team = (await Team(ana))!.SafeGetLong("TeamId");
        foreach (var player in new[] { ben, cleo })
        {
            await Join(player, team);
            await ana.Ask("Team/ApproveInvite", ("PlayerId", player.Id));
        }

        // Three rounds of five days, 15 days in all, in which only Cleo returns.
        for (int days = 0; days < 11; days += 5)
        {
            backend.Time.Ahead += TimeSpan.FromDays(5);
            await cleo.Game.Identify();
            await cleo.Game.EnterSocial();
        }

        using var line = await TestSocket.Open(cleo);
        await line.Hear("Notification", notice => notice.SafeGetString("Team") == "Lost captain");
        // Ben joined before Cleo, but he has been away as long as Ana, so he is passed over. The
        // former leader remains a member.
        Assert.Equal([cleo.Id, ana.Id, ben.Id], Ids((await Team(cleo))!, "Roster"));
        // Being first in the roster isn't enough: removing a member shows that Cleo has the
        // rights, too.
        Assert.True((await cleo.Ask("Team/KickPlayer", ("PlayerId", ben.Id))).Successful);
    }

    [Theory]
    [InlineData("plays")]
    [InlineData("services are away")]
    [InlineData("machine sleeps")]
    public async Task A_team_leader_is_not_replaced_while_playing_or_after_backend_downtime(string meanwhile)
    {
        // Each case moves the clock or shuts the services down in its own way, which would disturb
        // the tests that share a backend.
        var services = new TestBackend();
        await services.InitializeAsync();
        using var ana = await TestPlayer.Enter(services.Address);
        using var ben = await TestPlayer.Enter(services.Address);
        long team = (await ana.Ask("Team/Create", ("TeamName", "Long breath"), ("Emblem", "lion"))).RawResponse.SafeGetDict("NewTeam")!.SafeGetLong("TeamId");
        await Join(ben, team);
        if (meanwhile == "services are away")
        {
            await services.GoAway(TimeSpan.FromDays(14));
        }
        else if (meanwhile == "machine sleeps")
        {
            services.Time.Ahead += TimeSpan.FromDays(14);
            // The clock jumps by 14 days, and the last look at it is set back by the same
            // 1,209,600 seconds. To the services, it seems that nothing was running in between.
            services.Sleep.LookedOn -= TimeSpan.FromDays(14).TotalSeconds;
        }

        // Only runs in the first case: two rounds of six days, each ending with a score by Ana.
        // She is thus never away for the whole twelve days.
        for (int days = 0; days < 12 && meanwhile == "plays"; days += 6)
        {
            services.Time.Ahead += TimeSpan.FromDays(6);
            await ana.Ask("League/Register");
            Assert.True((await ana.Ask("League/IncrementScore", ("Amount", 50), ("AdToken", $"{days}"))).Successful);
        }

        // Ben is active in all three cases, so there is always somebody who could replace Ana if
        // her absence were counted wrongly.
        await ben.Game.Identify();
        await ben.Game.EnterSocial();
        using var line = await TestSocket.Open(ben);

        // The services only delete old data when they have been running for a minute and the date is certain.
        services.Time.Ahead += TimeSpan.FromMinutes(15);
        await Task.Delay(2500);
        Assert.Equal([ana.Id, ben.Id], Ids((await Team(ben))!, "Roster"));

        // From then on, time counts normally again.
        services.Time.Ahead += TimeSpan.FromDays(11);
        // Now only Ben is active after eleven days in which the services were running. The
        // notification shows that Ana is replaced after all, so she wasn't just exempted.
        await ben.Ask("League/Register");
        await line.Hear("Notification", notice => notice.SafeGetString("Team") == "Long breath");
        await services.DisposeAsync();
    }

    [Fact]
    public async Task The_leader_is_notified_when_an_applicant_joins_another_team()
    {
        using var ana = await Found("First choice");
        using var ben = await Found("Second choice");
        using var cleo = await TestPlayer.Enter(backend.Address);
        await Join(cleo, (await Team(ana))!.SafeGetLong("TeamId"));
        await Join(cleo, (await Team(ben))!.SafeGetLong("TeamId"));
        // Opened after both applications, so that the message awaited below is about Cleo leaving
        // the list rather than about her applying.
        using var line = await TestSocket.Open(ana);
        Assert.True((await ben.Ask("Team/ApproveInvite", ("PlayerId", cleo.Id))).Successful);
        await HearOfTeam(line);
        Assert.Empty(Ids((await Team(ana))!, "PendingRequests"));
    }

    /// <summary>Otherwise, a hundred pending requests would prevent anyone else from applying.</summary>
    [Fact]
    public async Task Join_requests_expire_after_a_week()
    {
        using var ana = await Found("Slow answer");
        using var ben = await TestPlayer.Enter(backend.Address);
        long team = (await Team(ana))!.SafeGetLong("TeamId");
        await Join(ben, team);
        backend.Time.Ahead += TimeSpan.FromDays(8);
        Assert.Empty(Ids((await Team(ana))!, "PendingRequests"));
        // The expired application doesn't count as a refusal, so Ben can apply again immediately.
        Assert.Equal(Waiting, (await Join(ben, team)).ErrorCode);
        Assert.Equal([ben.Id], Ids((await Team(ana))!, "PendingRequests"));
    }

    [Fact]
    public async Task Join_requests_do_not_expire_while_the_backend_is_offline()
    {
        var services = new TestBackend();
        await services.InitializeAsync();
        using var ana = await TestPlayer.Enter(services.Address);
        using var ben = await TestPlayer.Enter(services.Address);
        long team = (await ana.Ask("Team/Create", ("TeamName", "Long weekend"), ("Emblem", "lion"), ("JoinPolicy", 1))).RawResponse.SafeGetDict("NewTeam")!.SafeGetLong("TeamId");
        await Join(ben, team);
        services.Time.Ahead += TimeSpan.FromDays(5);
        // Ten days have passed since the application, more than the week it is valid, but the
        // services were running for only five of them.
        await services.GoAway(TimeSpan.FromDays(5));
        Assert.Equal([ben.Id], Ids((await Team(ana))!, "PendingRequests"));

        // After a refusal, too, only the time counts in which the services were running, so that the player could have applied.
        await ana.Ask("Team/IgnoreInvites", ("PlayerIds", new[] { ben.Id }));
        await services.GoAway(TimeSpan.FromDays(2));
        await Join(ben, team);
        // Two days after the refusal, Ben still can't apply, because the services were away all
        // the time. After 1.1 days of running, he can.
        Assert.Empty(Ids((await Team(ana))!, "PendingRequests"));
        services.Time.Ahead += TimeSpan.FromDays(1.1);
        await Join(ben, team);
        Assert.Equal([ben.Id], Ids((await Team(ana))!, "PendingRequests"));
        await services.DisposeAsync();
    }

    /// <summary>The IPv6 addresses of neighbours begin with the same bytes.</summary>
    [Fact]
    public async Task Players_in_neighbouring_IPv6_networks_do_not_share_a_limit()
    {
        using var ana = await Found("The whole street");
        long team = (await Team(ana))!.SafeGetLong("TeamId");
        await ana.Ask("Team/Edit", ("TeamName", "The whole street"), ("Emblem", "owl"), ("JoinPolicy", 0));
        // The number goes into the upper half of the fourth group, which is 2700 for 39, so the
        // networks differ only in their seventh byte. There are 40 of them, more than the 35
        // players allowed for one address, so a shared limit would refuse some.
        var neighbours = await Task.WhenAll(Enumerable.Range(0, 40).Select(i => TestPlayer.Enter(backend.Address, connection: new FromAddress($"2001:db8:7:{i:x}00::1"))));
        foreach (var neighbour in neighbours)
        {
            Assert.True((await Join(neighbour, team)).Successful);
        }

        Array.ForEach(neighbours, neighbour => neighbour.Dispose());
    }

    /// <summary>
    /// Founds a team that requires level 5 and the leader's approval. Tests that want other rules
    /// call Team/Create themselves. The caller has to dispose the player.
    /// </summary>
    private async Task<TestPlayer> Found(string name)
    {
        var player = await TestPlayer.Enter(backend.Address);
        Assert.Equal(0, (await player.Ask("Team/Create", ("TeamName", name), ("Emblem", "lion"), ("MinLevel", 5), ("JoinPolicy", 1))).ErrorCode);
        return player;
    }

    /// <summary>
    /// The default level is just enough for teams made by Found.
    /// </summary>
    private static Task<InitSocialResult> Join(TestPlayer player, long team, int level = 5) => player.Ask("Team/Join", ("TeamId", team), ("Level", level));

    /// <summary>
    /// Asks the services each time, and returns null if the player has no team.
    /// </summary>
    private static async Task<Dictionary<string, object?>?> Team(TestPlayer player) => (await player.Ask("Team/Refresh")).RawResponse.SafeGetDict("NewTeam");

    private static Task<List<string>> Find(TestPlayer player, string term) => Names(player, "Team/Search", ("SearchTerm", term), ("Count", 100));

    private static async Task<List<string>> Names(TestPlayer player, string action, params (string Key, object? Value)[] arguments) =>
        (await player.Ask(action, arguments)).RawResponse.SafeGetList("Results")!.Cast<Dictionary<string, object?>>().Select(team => team.SafeGetString("TeamName")).ToList();

    /// <summary>
    /// Keeps the order of the answer, which the tests rely on: the leader comes first in the
    /// roster.
    /// </summary>
    private static IEnumerable<long> Ids(Dictionary<string, object?> team, string key) =>
        team.SafeGetList(key)!.Cast<Dictionary<string, object?>>().Select(player => player.SafeGetLong("PlayerId"));

    /// <summary>
    /// Returns the team and emblem in the other's profile as the first player sees it, or 0 and an
    /// empty text if the other has no team.
    /// </summary>
    private static async Task<(long, string)> Seen(TestPlayer player, TestPlayer other)
    {
        var profile = (await player.Ask("ResolveProfiles", ("PlayerIds", new[] { other.Id }))).RawResponse.SafeGetDict("Results")!.SafeGetDict(other.Id.ToString())!;
        return (profile.SafeGetLong("GuildId"), profile.SafeGetString("GuildEmblem"));
    }

    /// <summary>
    /// The tests open the socket before the change that causes this message, and read the team only
    /// after hearing it.
    /// </summary>
    private static Task HearOfTeam(TestSocket line) => line.Hear("NewMessage", news => news.SafeGetString("Subject") == "Team");
}
