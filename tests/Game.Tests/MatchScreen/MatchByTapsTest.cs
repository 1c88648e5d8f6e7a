namespace Studio.Game.Tests;

/// <summary>A player who can't see more than the screen plays a match to its end.</summary>
public sealed class MatchByTapsTest : IDisposable
{
    private readonly TableGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_match_is_played_to_its_end_by_taps_and_every_point_that_was_banked_counts()
    {
        _game.Start();
        string id = _game.StartTurn(turn => turn.Status = PlayerTurnStatus.StartTurn).Id;
        GameState.Player.Flags[MatchTutorials.ReRollFlag] = -1;
        _game.Open(id);
        var banked = new TablePlayer(_game).PlayToTheEnd(id);

        var match = GameState.Player.LocalMatches[id].ToMatch();
        Assert.Equal(Match.MatchStatus_Complete, match.Status);
        var turns = match.DeserializedGameState!.Turns.Where(turn => turn.PlayerId == GameState.Player.Id);
        Assert.Equal(banked, turns.Select(turn => turn.Score));
        Assert.Empty(_game.Started.Errors);
    }
}
