/*
 * Plays a whole match against a bot in three modes, then checks that the final score, the turn
 * history, the match summary and the player's record agree.
 */
namespace Studio.Game.Tests;

public sealed class WholeMatchTest : IDisposable
{
    private readonly ShippedGame _game = new();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("ftue", LocalMatchType.Practice)]
    [InlineData("classic", LocalMatchType.Bot)]
    [InlineData("duel_journey", LocalMatchType.DuelJourney)]
    public async Task A_match_against_a_bot_can_be_played_to_the_end(string mode, LocalMatchType type)
    {
        var player = await SensiblePlayer.StartMatch(type, mode);
        var summary = await player.PlayMatch();

        var state = player.Handler.GameState;
        // Either side may win, so the test only requires that the higher score reached the goal of
        // this mode.
        int goal = _game.MatchTuning(mode).ScoreWinGoal;
        Assert.True(Math.Max(state.MyPlayer!.Score, state.OpponentPlayer!.Score) >= goal);
        Assert.Equal(state.Turns.Where(t => t.PlayerId == _game.Player.Id).Sum(t => t.Score), state.MyPlayer.Score);
        // The expected outcome is derived from the final scores: 5000 against 4800 compares above
        // zero, hence Won.
        Assert.Equal(state.MyPlayer.Score.CompareTo(state.OpponentPlayer.Score) switch
        {
            > 0 => MatchEndSummary.Outcome.Won,
            0 => MatchEndSummary.Outcome.Draw,
            _ => MatchEndSummary.Outcome.Lost,
        }, summary.outcome);
        Assert.True(summary.HasGrants);
        // Fails if the match is recorded twice as well as if it is missing.
        Assert.Single(_game.Player.ResolvedMatches, id => id == player.Handler.GameMatch.UniqueId);
        Assert.Equal([], _game.Log.Errors);
    }
}
