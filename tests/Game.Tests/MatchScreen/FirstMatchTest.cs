/*
 * Plays the tutorial match through TablePlayer, which does what the tutorial asks, and interrupts
 * it in different places. Progress is read from the tutorial flag in the player record, which
 * grows with the steps and is -1 at the end. Restart reopens the game on what has been saved, so
 * the tests can compare the screen before and after. The last two tests cover starts at which no
 * match exists yet.
 */
namespace Studio.Game.Tests;

/// <summary>A new player does exactly what the fox says.</summary>
public sealed class FirstMatchTest : IDisposable
{
    private readonly StartedGame _game = new();

    private static int Step => GameState.Player.GetFlag(MatchTutorials.MainFlag, 0);

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_first_match_can_be_finished_by_following_the_tutorial_even_if_it_is_left_at_every_step(bool isLeft)
    {
        _game.StartFirstMatch();
        string id = GameState.Player.LocalMatches.Keys.Single();
        var player = new TablePlayer(_game);
        var left = new HashSet<int>();
        // The count only keeps a stuck tutorial from hanging the test: 400 idle rounds of 0.25
        // seconds advance the game by 100 seconds.
        for (int i = 0; i < 400 && Step >= 0; i++)
        {
            // Add returns true only for a step that isn't in the set yet, so each step is left
            // once. It comes last in the condition, because a step must not be marked before the
            // player is asked for something.
            if (isLeft && player.IsAsked && left.Add(Step))
            {
                _game.Leave();
                _game.OpenMatch(id);
            }

            // Time is advanced only if there was nothing to do, which lets animations and the
            // opponent go on.
            if (!player.FollowTutorial())
            {
                _game.Game.Advance(0.25);
            }
        }

        Assert.Equal(-1, Step);
        var turns = GameState.Player.LocalMatches[id].GameState.Turns.Where(turn => turn.PlayerId == GameState.Player.Id);
        Assert.Equal([450, 1650], turns.Select(turn => turn.Score));
        Assert.Empty(_game.Errors);
    }

    /// <summary>The fox asks for all six dice of a straight, and players may not start with the one that his hand points at.</summary>
    [Fact]
    public void The_dice_that_the_tutorial_asks_for_can_be_picked_in_any_order()
    {
        _game.StartFirstMatch();
        var player = new TablePlayer(_game);
        // At step 14 the condition is met before FollowTutorial is called, so the dice of the
        // straight are still untouched.
        _game.WaitUntil(() => player.IsAsked && (Step == 14 || !player.FollowTutorial()));
        // The dice are listed before the first tap, so a die can still be found by its face after
        // others have been picked. Single relies on the straight having each face once.
        var tray = _game.Table.DiceTrayCells.SelectMany(cell => cell.SceneObject.GetComponentsInChildren<GameDice>()).ToList();
        foreach (int face in (int[])[6, 4, 1, 5, 2, 3])
        {
            _game.TapAt(tray.Single(die => die.DiceValue == face).Transform.Position);
            _game.Run(0.3);
        }

        _game.WaitUntil(() => Step == 15);
    }

    /// <summary>The first match isn't in any list, so the player couldn't return to it and its reward otherwise.</summary>
    [Fact]
    public void The_first_match_resumes_at_startup_until_its_end_has_been_seen()
    {
        _game.StartFirstMatch();
        string id = GameState.Player.LocalMatches.Keys.Single();
        var player = new TablePlayer(_game);
        // Stops right after a followed instruction beyond step 3, in the middle of the match.
        _game.WaitUntil(() => player.FollowTutorial() && Step > 3);
        _game.Host.PostKey(Studio.Engine.Key.Escape);
        _game.Game.Advance(1);
        Assert.True(ServiceLocator.UI.IsDialogOpen && _game.Screen is not null, "The back key asks whether to quit");

        Restart();
        Assert.Equal(id, _game.Screen?.Visit?.MatchId);
        player.PlayToTheEnd(id);
        // The match is over now, but its end hasn't been collected, so this start must still show
        // the reward and the next one must not.
        Restart();
        _game.WaitUntil(() => _game.Find("CollectButton") is { ActiveInHierarchy: true }, 20, "The first reward is not shown");
        _game.Tap("CollectButton");
        _game.Run(1);
        Restart();
        Assert.Null(_game.Screen);
        Assert.Equal([id], GameState.Player.ResolvedMatches);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_player_interrupted_before_the_first_match_gets_the_tutorial_at_the_next_start()
    {
        _game.StartToScreen();
        _game.Tap("GuestButton");
        _game.Tap("SubmitButton");
        _game.WaitUntil(() => GameState.Player.HasSetupAccount);
        // The account exists but no match does, which is the gap that the restart has to bridge.
        Assert.Empty(GameState.Player.LocalMatches);

        Restart();
        Assert.True(_game.Screen?.Visit?.Match.IsPracticeMatch);
        Assert.Single(GameState.Player.LocalMatches);
        Assert.Empty(_game.Errors);
    }

    /// <summary>Two experiments that the services can enable: starting without an account, and another match screen.</summary>
    [Fact]
    public void A_player_without_an_account_starts_with_the_tutorial_match()
    {
        _game.StartToScreen();
        _game.Do(() => SetExperimentOverridesCommand.Create([new(ExperimentNames.SkipAccountCreate, 1), new(ExperimentNames.GamescreenMini, 1)]).Enqueue()).WrapErrors();
        // The overrides are put in place first and the game is then restarted, so that the start
        // itself runs under them.
        Restart();
        Assert.IsType<LobbyScreenView>(_game.View);

        _game.Tap("NewGameButton");
        _game.WaitForTable();
        Assert.Equal((MainScene.GameScreenViewMiniId, true), (_game.Table.Id, _game.Table.Visit!.Match.IsPracticeMatch));
        Assert.Empty(_game.Errors);
    }

    /// <summary>
    /// The StartedGame object stays the same, so a TablePlayer made before the restart can go on
    /// playing.
    /// </summary>
    private void Restart()
    {
        _game.Reopen();
        _game.StartToScreen();
    }
}
