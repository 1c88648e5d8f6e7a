/*
 * Tests what follows a match in a fully started game: the buttons of the match end, the
 * uncollected rewards, the announcements of a last turn and a bust. xUnit makes a new instance for
 * each test, so each one gets its own StartedGame and disposes of it afterwards. A test first
 * brings the game to the table or the home screen, then taps and polls with WaitUntil until the
 * screen catches up, and finally compares the screen with the player record in GameState.
 */
using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>The buttons at the end of a match, in the whole game.</summary>
public sealed class AfterTheMatchTest : IDisposable
{
    private readonly StartedGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void After_a_match_the_player_can_start_the_next_one_or_go_home()
    {
        _game.StartFirstMatch();
        _game.WinMatch();
        _game.Tap("CollectButton");
        _game.Tap("ClaimButton");
        _game.Tap("PlayButton");
        _game.WaitUntil(() => _game.View is GameScreenView { MatchIntroSequence.IsShowing: true }, 20, "No new match opens");
        // The new intro may open while the old match end is still drawn, so both its flag and the
        // active state of its container are checked.
        Assert.False(_game.Table.MatchEndSequence.IsShowing);
        Assert.False(_game.Table.MatchEndSequence.Container.ActiveSelf);
        _game.Tap("RollFirstButton");
        _game.WaitUntil(() => GameState.Player.PlayerTurnStates.Values.Any(turn => turn.Status == PlayerTurnStatus.TurnStarted), 20, "The first roll does not come");

        _game.WinMatch();
        _game.Tap("CollectButton");
        _game.Tap("HomeButton");
        // The state must be Shown, because a view that is still moving in would otherwise count as
        // having arrived.
        _game.WaitUntil(() => _game.View is { State: ScreenState.Shown } and not GameScreenView, 20, "The way home leads nowhere");
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void The_play_button_after_a_match_leads_home_when_something_new_is_available()
    {
        _game.StartAtHome(matches: 2);
        // The same taps are made twice with different results: the first time Play opens another
        // match, the second time it leads to the lobby, where a dialog or a script must then be
        // active.
        WinAndGoOn();
        _game.WaitUntil(() => _game.View is GameScreenView { MatchIntroSequence.IsShowing: true }, 20, "No new match opens");
        WinAndGoOn();
        _game.WaitFor<LobbyScreenView>();
        _game.WaitUntil(() => _game.Top is not null || ServiceLocator.UXScripts.IsScriptActive, 20, "Nothing new is told");
        Assert.Empty(_game.Errors);

        void WinAndGoOn()
        {
            _game.WinMatch();
            _game.TakeRewards(() => _game.CanReach("PlayButton"));
            _game.Tap("PlayButton");
        }
    }

    [Fact]
    public void Uncollected_match_rewards_are_in_the_balance_after_a_restart()
    {
        _game.StartAtHome(matches: 4);
        _game.WinMatch();
        // Waiting for the button proves that the rewards are on offer but not taken when the game
        // restarts.
        _game.WaitUntil(() => _game.Find("CollectButton") is not null, 20, "There is nothing to collect");
        _game.Do(() => MainGame.Instance.Restart());
        _game.WaitFor<LobbyScreenView>();
        _game.GoHome();
        Assert.Equal(GameState.Player.GetGems(GameTime.Now), _game.Find<HomeTabContent>().CoinWidget.CurrentRenderedAmount);
    }

    [Fact]
    public void A_player_who_reaches_the_goal_sees_that_the_opponent_has_one_last_turn()
    {
        _game.StartAtHome(matches: 6);
        string id = _game.StartTurn(turn => turn.Status = PlayerTurnStatus.StartTurn).Id;
        _game.Do(() =>
        {
            GameState.Player.Flags[MatchTutorials.ReRollFlag] = -1;
            // The player stands at 4900 and the opponent at 100, the total that the scoreboard is
            // checked for at the end.
            SampleGame.PlayTurns(id, 4900, 100).WrapErrors();
        });
        // The dice are fixed before the match opens, so that the roll scores, whatever the seed.
        _game.Game.Random = new SameDice(1, 1, 1, 2, 3, 4);
        _game.OpenMatch(id);
        var player = new TablePlayer(_game);
        _game.WaitUntil(
            () =>
            {
                // The condition also does the playing: each poll lets the player act once and then
                // looks for the announcement, so it is noticed between two actions.
                player.Act(id);
                return _game.Table.FeedbackOverlay is { IsShown: true, Label.Text: var text } && text.StartsWith("Last turn for", StringComparison.Ordinal);
            },
            60,
            "Nobody announces it");
        Assert.Equal("100", _game.Table.MatchScoreboard.OpponentTotal.Text);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void The_last_turn_is_announced_before_the_player_rolls()
    {
        _game.StartAtHome(matches: 6);
        string id = _game.StartTurn(turn => turn.Status = PlayerTurnStatus.Intro).Id;
        // The turn of 5100 is submitted before the match is opened, while the player's own turn is
        // still in its intro.
        _game.Do(() => MatchLocalSubmitTurnCommand.Create(id, 5100, botSubmit: true, []).Enqueue().WrapErrors());
        _game.OpenMatch(id);
        _game.WaitUntil(() => _game.Table.FeedbackOverlay is { IsShown: true, Label.Text: "Your last turn!" }, 20, "Nobody tells him");
        // No dice in the turn state means that the announcement came before the first roll.
        Assert.Empty(ServiceLocator.Zomper.GetPlayerTurnState(id, null).Dice);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_bust_earns_no_cups_and_leaves_nothing_to_bank()
    {
        _game.StartAtHome(matches: 6);
        _game.OpenMatch(_game.StartTurn(turn =>
        {
            // Four dice are already set aside and the other two show 3 and 4, which makes six in
            // all, and the last two add no score.
            turn.Boards[0].Rows.Add(new RoundBoardRowState { Dice = { 2, 2, 2, 2 } });
            turn.Dice.Add([3, 4]);
        }).Id);

        // While offline, any cups would stay in the player record.
        _game.IsOnline = false;
        _game.Tap("AcceptButton");
        // The list of due league points could be empty simply because nothing has happened yet, so
        // the checks wait until the turn is counted.
        _game.WaitUntil(() => GameState.Player.TurnsCompleted > 0, 20, "The turn doesn't end");
        Assert.False(_game.Table.CollectScoreLabelRect.SceneObject.ActiveInHierarchy);
        Assert.Empty(GameState.Player.LeaguePointsDue);
    }
}
