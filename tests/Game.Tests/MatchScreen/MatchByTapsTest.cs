/*
 * Lets TablePlayer play a whole match under several experiments, and compares the scores it saw
 * being banked with the turns in the match record.
 */
namespace Studio.Game.Tests;

/// <summary>Plays a match to its end, knowing only what the screen shows.</summary>
public sealed class MatchByTapsTest : IDisposable
{
    private readonly StartedGame _game = new();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("", 0)]
    [InlineData(ExperimentNames.TurnOrder, 1)]
    [InlineData(ExperimentNames.Dice3D, 1)]
    [InlineData(ExperimentNames.BotBehaviorProgression, 1)]
    public void A_match_can_be_played_to_the_end_and_every_banked_turn_counts(string experiment, int variant)
    {
        _game.StartToScreen();
        // The experiment is set before the turn is created and the match opened, so that both run
        // under it.
        GameState.Player.Experiments!.ReceivePellomarConfig(new Dictionary<string, string> { [experiment] = $"{variant}" });
        string id = _game.StartTurn(turn => turn.Status = PlayerTurnStatus.Intro).Id;
        GameState.Player.Flags[MatchTutorials.ReRollFlag] = -1;
        _game.OpenMatch(id);
        var banked = new TablePlayer(_game).PlayToTheEnd(id);

        var match = GameState.Player.LocalMatches[id].ToMatch();
        Assert.Equal(Match.MatchStatus_Complete, match.Status);
        var turns = match.DeserializedGameState!.Turns.Where(turn => turn.PlayerId == GameState.Player.Id);
        // The sequences are compared in order, so a lost, repeated or swapped turn fails as well
        // as a wrong score.
        Assert.Equal(banked, turns.Select(turn => turn.Score));
        Assert.Empty(_game.Errors);
    }
}
