/*
 * Runs two games side by side, Ana's and Ben's, and checks that what one of them does reaches the
 * other through the services they share. The constructor taps through the dialogs until Ana has an
 * open team with Ben in it, so each test begins with both in the team chat. News takes a while to
 * arrive, so a test waits for the effect in the second game before it goes on.
 */
namespace Studio.Game.Tests;

/// <summary>What team members see of each other, and how they learn about decisions that affect them.</summary>
public sealed class TeamMatesTest : IDisposable
{
    private readonly StartedGame _ana = new();
    private readonly StartedGame _ben;

    public TeamMatesTest()
    {
        _ana.StartAtHome(matches: 8);
        // Ben's game is built on Ana's to use the same services, so hers has to exist first, and
        // it is disposed of last.
        _ben = new(_ana);
        _ben.StartAtHome(matches: 8);
        _ana.Tap("FeatureButton");
        _ana.Tap("CreateButton");
        _ana.Type("TeamNameInput", "Good Company");
        _ana.Tap("SaveButton");
        _ana.WaitUntil(() => _ana.Do(() => ServiceLocator.Chat.TeamChat is not null));
        _ben.Tap("FeatureButton");
        _ben.Type("SearchInput", "good comp");
        _ben.Tap("SearchButton");
        _ben.Tap("OpenJoinButton");
        _ben.WaitUntil(() => _ben.Do(() => ServiceLocator.Chat.TeamChat is not null));
        // Ben's chat can open before Ana's game has heard of him, so her roster is awaited
        // separately.
        _ana.WaitUntil(() => _ana.Do(() => ServiceLocator.Teams.MyTeam!.Roster.Count == 2));
    }

    public void Dispose()
    {
        _ben.Dispose();
        _ana.Dispose();
    }

    [Fact]
    public void Team_members_appear_online_after_a_service_restart_and_a_challenge_opens_from_its_banner()
    {
        var rooms = new[] { _ana, _ben }.ToDictionary(game => game, game => game.Do(() => ServiceLocator.Chat.TeamChat));
        _ana.RestartServices(() => { });
        foreach (var game in rooms.Keys)
        {
            // References are compared, so the chat object from before the restart doesn't count.
            game.WaitUntil(() => game.Do(() => ServiceLocator.Chat.TeamChat != rooms[game]), what: "A game doesn't come back to the chat");
        }

        long ana = _ana.Do(() => GameState.Player.Id);
        long ben = _ben.Do(() => GameState.Player.Id);
        foreach (var (game, other) in new[] { (_ana, ben), (_ben, ana) })
        {
            game.WaitUntil(() => game.Do(() => ServiceLocator.Chat.TeamChat!.IsPlayerOnline(other)), what: "A mate who is there is shown as away");
        }

        _ben.Do(async () =>
        {
            var profile = (await ServiceLocator.Social.Profiles.LoadPlayerProfiles([ana]))[ana];
            await ServiceLocator.Zomper.BeginPlayMatchWithPlayer(profile, "test");
        }).WrapErrors();
        _ben.WaitForTable();
        _ana.WaitUntil(() => IsTold(_ana) && _ana.Do(() => ServiceLocator.Matches.AllMatches.Count == 1), what: "Nobody tells Ana");
        string match = _ana.Do(() => ServiceLocator.Matches.AllMatches.Keys.Single());
        _ana.Do(() =>
        {
            LobbyScrollerView.GetMatchLists(out _, out var theirs, out _, out _);
            Assert.Equal([match], theirs.Select(row => row.UniqueId));
        });
        // Ana is still in the team dialog that the constructor opened, so the banner has to lead
        // from there to the table.
        Assert.IsType<TeamDialog>(_ana.Top);
        _ana.Tap("NotificationBanner");
        _ana.WaitForTable();
        Assert.Equal(match, _ana.Table.Visit!.MatchId);
    }

    [Fact]
    public void A_removed_team_member_is_notified_and_needs_approval_to_rejoin_an_open_team()
    {
        // Ben leaves the team dialog first, so that the news reaches him elsewhere and the banner
        // has to take him to the team search.
        _ben.Do(() =>
        {
            Assert.True(ServiceLocator.UI.TryLeaveDialogs());
            FindPlayerDialog.Display();
        });
        _ana.Tap("TeamTab");
        _ana.Tap("MemberRow");
        _ana.Tap("KickButton");
        _ana.Tap("RedButton");
        _ana.WaitUntil(() => _ana.Do(() => ServiceLocator.Teams.MyTeam!.Roster.Count == 1));
        _ben.WaitUntil(() => IsTold(_ben), what: "Nobody tells Ben that he was sent away");
        _ben.Tap("NotificationBanner");
        _ben.Type("SearchInput", "good comp");
        _ben.Tap("SearchButton");
        _ben.Tap("ApprovalNeededButton");
        _ben.Tap("WaitingState");
        // The banner about the removal must be gone, or the wait for the next one would end at
        // once.
        _ben.WaitUntil(() => !IsTold(_ben));
        _ana.WaitUntil(() => _ana.Do(() => ServiceLocator.Teams.MyTeam!.PendingRequests.Count == 1));
        _ana.Tap("RequestsTab");
        _ana.Tap("AcceptButton");
        _ana.WaitUntil(() => _ana.Do(() => ServiceLocator.Teams.MyTeam!.Roster.Count == 2));
        _ben.WaitUntil(() => IsTold(_ben), what: "Nobody tells Ben that he was let in");
        Assert.Empty(_ana.Errors.Concat(_ben.Errors));
    }

    [Fact]
    public void A_new_screen_name_also_appears_in_the_team_chat()
    {
        _ben.Type("Message", "It's me");
        _ben.Tap("SendButton");
        _ana.WaitUntil(() => Names().Any(), what: "Ana doesn't hear Ben");
        var change = _ben.Do(() => ServiceLocator.Social.UpdateScreenName("Benny", ""));
        _ben.WaitUntil(() => change.IsCompletedSuccessfully);
        _ana.Run(301);
        _ana.WaitUntil(() => Names().Contains("Benny"), what: "The old name stays");

        // ToList runs the query inside Do; a lazy one would read the scene after Do has returned.
        // Rows without a name are dropped.
        IEnumerable<string> Names() => _ana.Do(() => _ana.FindAll<ChatRow>().Select(row => row.ScreenNameLabel?.Text ?? "").Where(name => name.Length > 0).ToList());
    }

    private static bool IsTold(StartedGame game) => game.Do(() => ServiceLocator.UI.SystemCanvas.GetComponentInChildren<NotificationBanner>() is not null);
}
