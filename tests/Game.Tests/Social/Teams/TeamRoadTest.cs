/*
 * Runs two complete games side by side against the same services, to test founding, joining, chat,
 * gifts and leaving as both players see them. Open brings a game to the home screen, and Found
 * creates a team there, which the other player then finds by searching. An action in one game
 * reaches the other only after a while, so the tests wait for its effect instead of checking at
 * once. ServiceLocator and GameState are static although two games are open, so they are read
 * inside the Do of the game that is meant.
 */
using Studio.Engine;

namespace Studio.Game.Tests;

/// <summary>Two players on their way through a team: one founds it, the other finds it, they talk and help each other.</summary>
public sealed class TeamRoadTest
{
    [Fact]
    public void One_founds_a_team_and_another_finds_it_talks_and_helps()
    {
        using var ana = Open();
        // Passing ana lets ben meet her team. As the later of the two, ben is also disposed first.
        using var ben = Open(ana);
        Found(ana, "Night Owls");

        ben.Tap("FeatureButton");
        ben.Type("SearchInput", "night");
        ben.Tap("SearchButton");
        ben.Tap("OpenJoinButton");
        ben.WaitUntil(() => ben.Game.Do(() => ServiceLocator.Chat.TeamChat is not null));
        // Her own roster must grow to 2, which shows that the news of the new member reached her
        // game.
        ana.WaitUntil(() => ana.Game.Do(() => ServiceLocator.Teams.MyTeam!.Roster.Count == 2));

        ben.Type("Message", "Hello <b>owls</b>!");
        ben.Tap("SendButton");
        // The tags must arrive as typed, neither removed nor escaped.
        ana.WaitUntil(() => Lines(ana).Contains("Hello <b>owls</b>!"));

        ana.Tap("RequestButton");
        ben.Tap("HelpButton");
        ben.WaitUntil(() => ben.Game.Do(() => GameState.Player.RecentRequestsClicked.Count == 1));
        // Taken after the help and before the claim, so that the gift is the only difference.
        int gems = Gems(ana);
        ana.Tap("ClaimButton");
        ana.WaitUntil(() => Gems(ana) == gems + 1);
        ana.Game.Advance(2);
        Assert.Equal(0, ana.Game.Do(() => ServiceLocator.Teams.NumOutstandingClicks));

        ben.Tap("TeamTab");
        ben.Tap("InfoButton");
        ben.Tap("LeaveButton");
        ben.Tap("GreenButton");
        ben.WaitUntil(() => ben.Game.Do(() => ServiceLocator.Teams.MyTeam is null));
        ana.WaitUntil(() => ana.Game.Do(() => ServiceLocator.Teams.MyTeam!.Roster.Count == 1));
        // The search result is still there after leaving, so the same button leads back into the
        // team.
        ben.Tap("OpenJoinButton");
        ben.WaitUntil(() => ben.Game.Do(() => ServiceLocator.Teams.MyTeam is not null));
        ana.WaitUntil(() => ana.Game.Do(() => ServiceLocator.Teams.MyTeam!.Roster.Count == 2));
        // Failing with the error itself puts its text into the test's result.
        Assert.All(ana.Errors, error => Assert.Fail(error));
        Assert.Empty(ben.Errors);
    }

    /// <summary>The service gives each gift once, but the game may not have got it, or not have kept it.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_gift_that_was_lost_on_its_way_comes_at_the_next_start_once(bool losesAnswer)
    {
        using var ana = Open();
        using var ben = Open(ana);
        Found(ana, "Lost And Found");
        ben.Tap("FeatureButton");
        ben.Type("SearchInput", "lost and");
        ben.Tap("SearchButton");
        ben.Tap("OpenJoinButton");
        ana.Tap("RequestButton");
        ben.Tap("HelpButton");
        ben.WaitUntil(() => ben.Game.Do(() => GameState.Player.RecentRequestsClicked.Count == 1));
        int gems = Gems(ana);
        // Either the service gives the gift and its answer is lost, or the game gets the gift but
        // can't save it.
        if (losesAnswer)
        {
            ana.Answering = async (request, send) =>
            {
                // Sending before throwing matters: the service must have handed out the gift
                // already.
                var answer = await send();
                return request.RequestUri!.Query.Contains("ClaimRequest", StringComparison.Ordinal) ? throw new HttpRequestException("Lost") : answer;
            };
            ana.Tap("ClaimButton");
            ana.Tap("OkButton");
            Assert.Equal(gems, Gems(ana));
        }
        else
        {
            // What happened so far is saved first, so that only the claim is missing after the
            // restart.
            ana.Game.FinishSaving();
            ana.Game.Do(() => ServiceLocator.SimulationManager.PersistenceEnabled = false);
            ana.Tap("ClaimButton");
            ana.WaitUntil(() => Gems(ana) == gems + 1);
        }

        // The first start must bring the gift, and the second must not bring it again.
        for (int start = 0; start < 2; start++)
        {
            ana.Reopen();
            ana.Answering = null;
            ana.Start();
            ana.WaitUntil(() => Gems(ana) == gems + 1);
            // A little more time, in which a second gift would show.
            ana.Game.Advance(1);
            Assert.Equal(gems + 1, Gems(ana));
        }
    }

    private static void Found(StartedGame game, string name)
    {
        game.Tap("FeatureButton");
        game.Tap("CreateButton");
        game.Type("TeamNameInput", name);
        int gems = Gems(game);
        // Two fingers found one team.
        game.Tap("SaveButton", times: 2);
        // Founding costs 50 gems, so from 200 the balance must settle at 150. Paying twice would
        // leave 100, and the wait would fail. Gems calls Do inside this Do, so the calls must be
        // able to nest.
        game.WaitUntil(() => game.Game.Do(() => ServiceLocator.Chat.TeamChat is not null && Gems(game) == gems - 50));
    }

    /// <summary>A player who knows the game and stands on the home screen.</summary>
    private static StartedGame Open(StartedGame? other = null)
    {
        var game = new StartedGame(other);
        game.Start();
        game.Tap("GuestButton");
        game.Tap("SubmitButton");
        game.WaitUntil(() => game.Game.Do(() => Screen() is GameScreenView { State: ScreenState.Shown }));
        // The count is set while the first match is still on screen, so the home screen opens for
        // a player with eight games.
        game.Game.Do(() => GameState.Player.PlayerStats = new() { GamesPlayed = 8 });
        game.Game.Do(() => Screen()!.Back());
        game.WaitUntil(() => game.Game.Do(() => Screen() is LobbyScreenView { State: ScreenState.Shown }));
        game.Game.Do(() => ServiceLocator.UXScripts.ForceCompleteCurrentScript());
        return game;
    }

    private static ScreenView? Screen() => ServiceLocator.UI?.ActiveScene?.GetActiveScreenView();

    private static int Gems(StartedGame game) => game.Game.Do(() => GameState.Player.GetCoins(GameTime.Now));

    /// <summary>
    /// ToList reads the labels while still inside Do. A lazy sequence would walk the scene later,
    /// outside it.
    /// </summary>
    private static IEnumerable<string> Lines(StartedGame game) => game.Game.Do(() => game.Engine.Scene.Roots
        .SelectMany(root => root.Subtree(false)).Where(node => node.Name == "MessageText" && node.ActiveInHierarchy).Select(node => node.GetComponent<Label>()!.Text).ToList());
}
