/*
 * Presses two competing buttons together, at the table and on the home screen, and checks that the
 * game follows one of them. The game then runs on for some seconds, so that a late effect of the
 * other button would show in the turn, the screen or the error list.
 */
namespace Studio.Game.Tests;

/// <summary>If two buttons are tapped in one frame, only one of them has an effect.</summary>
public sealed class TwoFingersTest : IDisposable
{
    private readonly StartedGame _game = new();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("RollButton", "SubmitButton")]
    [InlineData("SubmitButton", "RollButton")]
    public void When_roll_and_bank_are_tapped_together_only_the_first_takes_effect(string first, string second)
    {
        _game.StartToScreen();
        var (id, turn) = _game.StartTurn(turn =>
        {
            GameState.Player.Flags[MatchTutorials.ReRollFlag] = -1;
            // The first die is a 1, which scores alone. Selecting it makes both rolling and
            // banking possible.
            turn.Dice.Add([1, 2, 2, 3, 3, 4]);
        });
        _game.OpenMatch(id);
        _game.Tap(_game.Table.DiceTrayCells[0].SceneObject);
        _game.TapTogether(first, second);
        _game.Game.Advance(8);

        var turns = GameState.Player.LocalMatches[id].GameState.Turns;
        // If rolling wins, no turn is recorded and one roll is counted. If banking wins, two turns
        // are recorded and the player's next turn waits with no rolls.
        Assert.Equal(first == "RollButton" ? (0, 1) : (2, 0), (turns.Count, turn.GetRollCount()));
        Assert.Equal(first == "RollButton" ? PlayerTurnStatus.TurnStarted : PlayerTurnStatus.StartTurn, turn.Status);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Tapping_two_match_buttons_together_opens_only_one_match()
    {
        _game.StartFirstMatch();
        _game.StartTurn(turn => turn.Status = PlayerTurnStatus.StartTurn);
        _game.Leave();
        _game.Game.Do(HomeTabContent.EndNewGameTutorial);
        _game.Game.Advance(1);
        _game.TapTogether("NewGameButton", "PlayButton");
        _game.WaitForTable();
        _game.Game.Advance(8);

        // The table must be at the start of a turn, with no loading screen left over from a second
        // match.
        Assert.True(_game.Table.RollFirstButton.ActiveInHierarchy);
        Assert.Null(LoadingScreen.Instance);
        _game.Leave();
        Assert.Empty(_game.Errors);
    }
}
