/*
 * Runs two games against one backend and sends the commands of the social client one after
 * another, grouped by the SendPlayers to SendEvents methods. Each command goes through Send, which
 * takes its name from the source text of the lambda, limits its duration and passes the result to
 * Check. Check fails at once for a refused command, but only collects response keys that nobody
 * has read. At the end, the names sent are compared with the methods found by reflection, and the
 * collected problems are reported together.
 */
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Studio.Engine;
using Studio.Game;

namespace Studio.Backend.Tests;

/// <summary>
/// Sends every command of the social client to the services, and checks that the client reads every part of each response. The test fails if a
/// command is missing here.
/// </summary>
public sealed partial class EveryCommandTest : IAsyncLifetime
{
    /// <summary>Methods that don't send anything themselves.</summary>
    private static readonly HashSet<string> _silent = ["PostCommand", "GetFirebaseTokenAsync", "PromptForPermissions", "SubscribeToTopic", "UnsubscribeFromTopic", "PromptInvite", "LoadResults"];

    /// <summary>Short events, for teams and for single players.</summary>
    private const string Events = """
        [{
          "series": 1, "templateName": "team", "firstOn": 1704088800, "everySeconds": 3600, "lastsSeconds": 3600, "maxScore": 1000,
          "prizes": [{ "first": 0, "last": 49, "chest": "wood", "gems": 1 }],
          "configuration": {
            "Scope": { "League": { "Type": "TeamEventTotal" } }, "Registration": { "Ruleset": "{\"Actions\":[\"TeamEventTotal\"]}" },
            "Scoring": { "Ruleset": "{\"Actions\":[\"TeamEventTotal\"]}", "PrimaryScoreName": "TeamPoints" }, "Presentation": {}, "TeamConfig": {}
          }
        },
        {
          "series": 2, "templateName": "solo", "firstOn": 1704088800, "everySeconds": 3600, "lastsSeconds": 3600, "maxScore": 1000,
          "prizes": [{ "last": 100, "chest": "wood", "gems": 1 }, { "last": 300, "chest": "wood", "gems": 2 }, { "last": 500, "chest": "gold", "gems": 4 }, { "last": 900, "chest": "gold", "gems": 8 }],
          "configuration": {
            "Scope": { "Solo": {} }, "Registration": { "Ruleset": "{\"Actions\":[\"DailyWins\"]}" },
            "Scoring": { "Ruleset": "{\"Actions\":[\"DailyWins\"]}", "PrimaryScoreName": "Wins" }, "Presentation": {}
          }
        }]
        """;

    /// <summary>
    /// Real time, not the backend's: a command that never completes fails with its name instead of
    /// blocking the test run.
    /// </summary>
    private static readonly TimeSpan _patience = TimeSpan.FromSeconds(20);
    /// <summary>
    /// Both games use this one object, as their connection and as the comparer of their response
    /// dictionaries. Keys can be attributed to a command only because commands run one at a time.
    /// </summary>
    private readonly ReadKeys _keys = new();
    private readonly HashSet<string> _sent = [];
    /// <summary>
    /// Holds unread keys and errors logged by the games. They don't stop the test, so a single run
    /// shows them all.
    /// </summary>
    private readonly List<string> _problems = [];
    private readonly string _folder = Directory.CreateTempSubdirectory("backend-").FullName;
    private readonly TestTime _time = new();
    private RunningBackend _services = null!;

    public async Task InitializeAsync()
    {
        string data = AuthoredFiles.CopyTo(_folder);
        // Replaces the authored events with the short ones. This has to happen before the backend
        // starts with this data.
        await File.WriteAllTextAsync(Path.Combine(data, "events.json"), Events);
        _services = await BackendApp.Start(_folder, settings: ["--DeveloperActions=true", "--ServiceData=" + data], time: _time);
    }

    public async Task DisposeAsync()
    {
        await _services.DisposeAsync();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public async Task The_social_client_reads_every_field_of_every_response()
    {
        using var ana = await Enter();
        using var ben = await Enter();
        long anasId = ana.Social.Profiles.Me!.PlayerId;
        long bensId = ben.Social.Profiles.Me!.PlayerId;
        // The order matters: SendTeams leaves both players without a team, so that SendEvents can
        // create a new one, and SendEvents comes last because it moves the clock.
        await SendPlayers(ana, ben, bensId);
        await SendTeams(ana, ben);
        await SendMatches(ana, ben, anasId, bensId);
        await SendLeagues(ana);
        await SendOthers(ana);
        await SendEvents(ana);

        // Collects the public methods that return a task and are declared in these classes
        // themselves. Only their names are compared, so overloads count as one command. A new
        // client class has to be added to this list to be covered.
        var commands = new[]
        {
            typeof(SocialManager), typeof(ProfileManager), typeof(MatchManager), typeof(TeamManager), typeof(LeaderboardManager), typeof(LeagueManager),
            typeof(EventManager), typeof(EventInstance), typeof(PushNotificationManager), typeof(FacebookBindings), typeof(LinkManager),
        }.SelectMany(type => type.GetMethods(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly))
            .Where(method => method.ReturnType.IsAssignableTo(typeof(Task))).Select(method => method.Name);
        Assert.Empty(commands.Except(_sent).Except(_silent));
        Assert.True(_problems.Count == 0, string.Join('\n', _problems.Distinct()));
    }

    private async Task SendPlayers(TestGame ana, TestGame ben, long bensId)
    {
        await Send(ana, social => social.Profiles.UpdatePlayerMeta("{}", 5, 100));
        await Send(ana, social => social.UpdateScreenName("Ana", "Avatar:owl"));
        await Send(ana, social => social.UpdatePrivateProfile("Ana Miller", "https://example.com/ana.png"));
        await Send(ana, social => social.UpdateFollowingStatus(true, bensId, true));
        await Send(ana, social => social.UploadCustomProfilePicture(Sprite.FromPixels("ana", 1, 1, [255, 0, 0, 255])));
        await Send(ana, social => social.ReportProfilePicture(bensId));
        await Send(ana, social => social.Profiles.LoadPlayerProfiles([bensId]));
        await Send(ana, social => social.Profiles.SearchForPlayers("Player", 10, 0));
        await Send(ana, social => social.SocialNetworks.Facebook!.Connect([], confirmed: true));
        await Send(ana, social => social.SocialNetworks.Facebook!.RefreshFriends([]));
        await Send(ben, social => social.SocialNetworks.Facebook!.LimitedConnect(new(new string('x', 64), 5) { FirstName = "Ben", Email = "ben@example.com" }));
        await Send(ana, social => social.SocialNetworks.Facebook!.Login([]));
        await Send(ana, social => social.SocialNetworks.Facebook!.LoginLimited([]));
    }

    private async Task SendTeams(TestGame ana, TestGame ben)
    {
        await Send(ana, social => social.Teams.DoRegistration(100));
        // With this policy, Ben's first attempt to join becomes a request, which the approve and
        // ignore commands need.
        await Send(ana, social => social.Teams.CreateTeam("Readers", 100, "fox", TeamJoinPolicy.TeamPolicyApproval, 1, 5));
        long id = ana.Social.Teams.MyTeam!.TeamId;
        await Send(ana, social => social.Teams.EditTeam("Readers", "owl", TeamJoinPolicy.TeamPolicyApproval, 1, 5));
        await Ask(ben);
        var asked = ana.Social.Teams.MyTeam!.PendingRequests;
        await Send(ana, social => social.Teams.ApproveJoinRequest(asked.Single()));
        await Send(ana, social => social.Teams.IgnoreJoinRequests(asked));
        await Send(ben, social => social.Teams.RefreshMyTeam());
        // The policy still asks for approval, but Ben has been approved by now, so joining returns
        // 0. Ignoring the same request after its approval must not undo that.
        await Send(ben, social => social.Teams.JoinTeam(id, 5, 100));
        await Send(ana, social => social.Teams.GetTeamSummaries([id]));
        await Send(ana, social => social.Teams.DoSearch("read"));
        await Send(ana, social => social.Teams.DoRecommend(5));

        var request = (await Send(ana, social => social.Teams.CreateRequest(TeamMemberRequest.RequestTypeCoins, null))).NewRequest!;
        // Ben's client learns of Ana's request only by refreshing. Each step then continues with
        // the request returned by the one before, since only the clicked version contains Ben
        // among its clickers.
        await Send(ben, social => social.Teams.RefreshMyTeam());
        var asker = ben.Social.Teams.MyTeam!.GetMember(request.PlayerId)!;
        request = (await Send(ben, social => social.Teams.ClickRequest(asker, asker.OutstandingRequests.Single(), null))).NewRequest!;
        await Send(ana, social => social.Teams.ClaimRequest(request, request.Clickers.Keys.Single(), null));

        // The team has two members, and both uses of index 1 mean the other player: Ben when Ana
        // hands over the leadership, and Ana when Ben removes her after his refresh.
        await Send(ana, social => social.Teams.AbdicateLeadershipTo(social.Teams.MyTeam!.Roster[1]));
        await Send(ben, social => social.Teams.RefreshMyTeam());
        await Send(ben, social => social.Teams.KickPlayer(social.Teams.MyTeam!.Roster[1]));
        await Send(ben, social => social.Teams.LeaveTeam(100));

        // If an officer must accept the player, the request to join is refused with an error code.
        async Task Ask(TestGame player)
        {
            // Calls Do instead of Send, because Check would take the expected error code for a
            // failure. Ana's refresh then loads the new request into her PendingRequests.
            Assert.NotEqual(0, await player.Do(() => player.Social.Teams.JoinTeam(id, 5, 100)));
            await Send(ana, social => social.Teams.RefreshMyTeam());
        }
    }

    private async Task SendMatches(TestGame ana, TestGame ben, long anasId, long bensId)
    {
        await Send(ana, social => social.Matches.RegisterForMatches("MainQueue", "DefaultMatchmaking"));
        // This first match is only started, paid for and conceded. The custom match against Ben
        // below is played to its end.
        var match = (await Send(ana, social => social.Matches.FindMatch(
            "DefaultMatchmaking", "en-US", "MainQueue", "", "Default", [new(60, "Now!", true, "Time")], 50, "", false, true, false))).NewMatch!;
        await Send(ana, social => social.Matches.StartMatch(match.UniqueId, true, Record(match), "", "en-US", ""));
        await Send(ana, social => social.Matches.DepositStakes(match.UniqueId, 50));
        await Send(ana, social => social.Matches.ConcedeMatch(match.UniqueId, true));

        match = (await Send(ana, social => social.Matches.CreateCustomMatch(bensId, "test", false, "", "Default", [], 0, "", "", ""))).NewMatch!;
        await Send(ana, social => social.Matches.StartMatch(match.UniqueId, true, Record(match), "", "en-US", ""));
        await Send(ana, social => social.Matches.PassTurn(match.UniqueId, Record(match, (anasId, 500)), new()));
        // Ana's client created the match, so Ben's has to load it before he can update or complete
        // it.
        await Send(ben, social => social.Matches.RefreshMatches(cleanMissingMatches: true));
        await Send(ben, social => social.Matches.UpdateMatchState(match.UniqueId, Record(match, (anasId, 500))));
        await Send(ana, social => social.Matches.PostUserChatMessage(match.UniqueId, "Your turn", "", "", false, 1));
        await Send(ana, social => social.Matches.ExtendMatch(match.UniqueId, 600, "holiday", []));
        // The final record contains both turns, Ana's 500 points and Ben's 9000, which makes Ben
        // the winner.
        await Send(ben, social => social.Matches.CompleteMatch(match.UniqueId, Record(match, (anasId, 500), (bensId, 9000)), bensId, "", new()));
        await Send(ana, social => social.Matches.RefreshMatches(cleanMissingMatches: true));
        await Send(ana, social => social.Matches.NoteEnds([]));
        await Send(ana, social => social.Matches.ClearRecentMatches([]));

        await Send(ben, social => social.Matches.RegisterForInvitations(0));
        await Send(ana, social => social.Matches.SendInvites(5, "Ana", "invites you"));
        await Send(ana, social => social.Matches.SimulateInvite());
        var bot = (await Send(ana, social => social.Matches.ScheduleBotMatch(-10, false, 1003))).MyParticipant!.ScheduledBotMatches.Single();
        await Send(ana, social => social.Matches.ActivateBotMatch(bot.UniqueId, "MainQueue", "Hi!", ""));
        await Send(ana, social => social.Matches.SetMatchLimit(40));
        await Send(ana, social => social.Matches.AdminSetELO(1300));
        await Send(ana, social => social.Matches.BlockPlayer(bensId));
        await Send(ana, social => social.Matches.UnblockPlayer(bensId));
    }

    private async Task SendLeagues(TestGame ana)
    {
        await Send(ana, social => social.Leagues.RegisterForLeagues());
        await Send(ana, social => social.Leagues.UpdateScore(2000, "token"));
        // Ends the league's current round right away, so that there is a reward to claim. Without
        // it, GetFirstUnclaimedReward would have nothing to return.
        await Send(ana, social => social.Leagues.AdminAction("SimulateEnd"));
        await Send(ana, social => social.Leagues.RefreshLeaderboard());
        var result = ana.App.Do(() => ana.Social.Leagues.GetFirstUnclaimedReward())!;
        // Positions start at 0, so Ana is first, and the end of the round has moved her to the
        // next league.
        Assert.Equal((0, "Beginner2"), (result.Position, ana.Social.Leagues.CurrentLeague));
        await Send(ana, social => social.Leagues.ClaimLeagueReward(result));
        Assert.Null(ana.Social.Leagues.GetFirstUnclaimedReward());
    }

    private async Task SendEvents(TestGame ana)
    {
        // The team event needs a player with a team, and Ana lost hers in SendTeams.
        await Send(ana, social => social.Teams.CreateTeam("Players", 100, "fox", TeamJoinPolicy.TeamPolicyOpen, 1, 5));
        await Send(ana, social => social.Events.DoGlobalRegistration());
        var running = ana.App.Do(() => ana.Social.Events.CurrentActiveEvents.ToList());
        Assert.Equal(2, running.Count);
        foreach (var timed in running)
        {
            // The event sends this command itself, so the lambda ignores its argument. The
            // command's name is still found in the text.
            await Send(ana, _ => timed.BeginRegister());
            await Send(ana, _ => timed.UpdateScore(500, "token"));
            await Send(ana, social => social.Events.RefreshLeaderboards(timed.UniqueId));
            Assert.Equal((500, 500), ana.App.Do(() => (timed.State!.Scores.Values.Single(), timed.Leaderboard!.Me!.Score)));
        }

        // With 500 points, Ana has reached the thresholds 100, 300 and 500 of the solo event,
        // worth 1, 2 and 4 gems. This claims the first, which leaves 2 + 4 for the end, while the
        // 8 gems at 900 stay out of reach.
        await Send(ana, social => social.Events.BeginClaimRewardTier(running[1].UniqueId, 1));
        // Events last 60 minutes, so after 65 both have ended, no matter how far they had got when
        // the test started.
        _time.Ahead += TimeSpan.FromMinutes(65);
        var claimed = await Send(ana, social => social.Events.BeginClaimEvent(running[0].UniqueId));
        Assert.Equal((running[0].EndsOn, 1), (claimed.EventInfo!.EndsOn, claimed.RewardTier!.Rewards.Single().GrantAmount));

        // The first threshold prize was paid immediately. At the end, all others that were reached are paid together.
        Assert.Equal(2 + 4, (await Send(ana, social => social.Events.BeginClaimEvent(running[1].UniqueId))).RewardTier!.Rewards.Single().GrantAmount);
    }

    private async Task SendOthers(TestGame ana)
    {
        await Send(ana, social => social.Leaderboards.UpdateScore("highest_level", 5, null));
        await Send(ana, social => social.Leaderboards.UpdateScores([new("highest_level", 6, null)]));
        await Send(ana, social => social.Leaderboards.QueryTop("highest_level", "", 10, 0, null));
        await Send(ana, social => social.Leaderboards.QueryNeighborhood("highest_level", "", 10, null));
        await Send(ana, social => social.Leaderboards.PerformQuery([new() { LeaderboardName = "highest_level", QuerySize = 5 }]));

        await Send(ana, social => social.PushNotifications.RegisterToken("token 1"));
        // The token differs from the one just registered, so that registering is needed and a
        // request is sent.
        await Send(ana, social => social.PushNotifications.RegisterTokenIfNeeded("token 2"));
        await Send(ana, social => social.PushNotifications.ClearBadgeCount());
        await Send(ana, social => social.PushNotifications.SendTestNotification("Title", "Text", 1));

        var links = new LinkManager();
        // The link client isn't reached through SocialManager, so it is created here and given the
        // tokens of Ana's session.
        ana.App.Do(() => links.Init(GameConstants.AppId, ana.Accounts.GameSessionToken!, ana.Accounts.UserSessionToken!, "1.0.000", "device", "EN", ServiceLocator.Time));
        var link = (await Send(ana, _ => links.CreateLink("AppAction=Test", isAppLink: true)))!;
        await Send(ana, _ => links.ClickLink(link.UniqueID));
        await Send(ana, _ => links.LogSend(link.UniqueID, "mail"));
    }

    private async Task<TestGame> Enter()
    {
        var game = new TestGame(_services.Address, connection: _keys);
        game.App.AnswerKeys = _keys;
        // An error in the game's log counts as a problem even if the command that caused it
        // reports success.
        game.App.Log.Appenders += (logger, level, message) =>
        {
            if (level >= LogLevel.Error)
            {
                _problems.Add($"{logger.Name}: {message}");
            }
        };
        await game.OpenSaves();
        // Forgets the keys of the responses to OpenSaves, so that Check blames Init only for its
        // own. EnterSocial isn't called through Send, so the name is given by hand.
        _keys.TakeMissed();
        Check("Init", await game.EnterSocial());
        await game.MakePlayer();
        return game;
    }

    /// <summary>
    /// Takes commands whose task has no result, and returns true so that Check doesn't see a
    /// failure. The text has to be passed on: otherwise the compiler would fill in the lambda
    /// written here, in which no command name can be found.
    /// </summary>
    private Task Send(TestGame game, Func<SocialManager, Task> command, [CallerArgumentExpression(nameof(command))] string text = "") => Send(
        game,
        async social =>
        {
            await command(social);
            return true;
        },
        text);

    private async Task<T> Send<T>(TestGame game, Func<SocialManager, Task<T>> command, [CallerArgumentExpression(nameof(command))] string text = "")
    {
        _keys.TakeMissed();
        string name = Command().Match(text).Groups[1].Value;
        // Isn't awaited yet, so that it can race against the delay. The await after the assertion
        // returns the result or throws the command's exception.
        var sent = game.Do(() => command(game.Social));
        Assert.True(await Task.WhenAny(sent, Task.Delay(_patience)) == sent, $"{name} has no end. {string.Join('\n', _problems)}");
        var result = await sent;
        Check(name, result);
        return result;
    }

    private void Check(string command, object? result)
    {
        _sent.Add(command);
        // Team commands return an error code instead of a reply, so for names that end in "Team" a
        // positive number is a failure. JoinTeam returning 0 passes, for example. Numbers from
        // other commands aren't judged.
        if (result is null or false or ServiceReply { Successful: false } or FacebookLoginResult { Successful: false } || (command.EndsWith("Team", StringComparison.Ordinal) && result is > 0))
        {
            Assert.Fail($"{command} failed with {(result as ServiceReply)?.ErrorCode ?? result}. {string.Join('\n', _problems)}");
        }

        _problems.AddRange(_keys.TakeMissed().Select(key => $"Nobody reads {key}, which {command} is answered"));
    }

    /// <summary>
    /// Builds the serialized state of a match by adding the turns in the given order to an empty
    /// game of its players. Without turns, it is the state at the start.
    /// </summary>
    private static string Record(Studio.Game.Match match, params (long PlayerId, int Score)[] turns)
    {
        var record = new MatchGameState { MatchId = match.UniqueId, Mode = "classic" };
        record.Players.Add(match.Players.Select(id => new MatchGamePlayer { PlayerId = id }));
        return TestPlayer.Serialize(turns.Aggregate(record, (state, turn) => TestPlayer.AddTurn(state, turn.Score, turn.PlayerId)));
    }

    /// <summary>
    /// Captures the name between the last dot and the first parenthesis after the arrow: "social
    /// =&gt; social.Teams.JoinTeam(id, 5, 100)" gives JoinTeam. The exclamation mark is allowed for
    /// paths such as Facebook!.Connect. A lambda with a block body doesn't match.
    /// </summary>
    [GeneratedRegex(@"=>\s*[\w.!]*\.(\w+)\(")]
    private static partial Regex Command();
}
