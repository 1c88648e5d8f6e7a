/*
 * Checks for each type of objective when a match is over and when it is won, with a goal of 1000
 * and three turns.
 */
using static Studio.Game.SoloChallengeObjectiveType;

namespace Studio.Game.Tests;

public class SoloChallengeRulesTest
{
    [Theory]
    [InlineData(ScoreTotal, "400 500", false, false, false)]
    [InlineData(ScoreTotal, "400 600", false, true, true)]
    [InlineData(ScoreTotal, "100 100 100", false, true, false)]
    [InlineData(ScoreSingleTurn, "900 900", false, false, false)]
    [InlineData(ScoreSingleTurn, "300 1000", false, true, true)]
    [InlineData(ScoreNoZomper, "300 0", true, true, false)]
    [InlineData(ScoreNoZomper, "500 500", false, true, true)]
    [InlineData(ScoreExact, "500 550", false, true, false)]
    [InlineData(ScoreExact, "500 500", false, true, true)]
    public void Each_solo_challenge_objective_decides_when_the_match_is_over_and_won(SoloChallengeObjectiveType type, string turns, bool zomper, bool isOver, bool isWon)
    {
        // "400 600" reaches 1000 and ends early, "100 100 100" runs out of turns with 300, and
        // "500 550" overshoots an exact goal and is lost at once.
        var objective = new SoloChallengeObjective { Id = 3, Type = type, TargetScore = 1000, TurnLimit = 3 };
        using var game = new PlayerGame(("e_solo", new()
        {
            EntityTemplateId = KnownETs.SoloChallengeTuning,
            Components = new() { SoloChallengeTuning = new() { Objectives = { objective } } },
        }));
        var match = new MatchGameState();
        match.AddPlayer(game.Player.Id);
        // The second player, -1, hands in no turns here.
        match.AddPlayer(-1);
        foreach (string score in turns.Split(' '))
        {
            match.SubmitTurn(int.Parse(score), botSubmit: false, []);
        }

        // The rules find the objective by this id, so it must equal the one in the tuning. The
        // zomper is told by the state, not by a score of 0.
        var state = new SoloChallengeState { CurrentObjectiveId = 3, ZomperOccurred = zomper };
        Assert.Equal((isOver, isWon), (SoloChallengeRules.IsMatchComplete(match, state), SoloChallengeRules.DidWin(match, state)));
        // A state that has no current objective never completes the match, whatever its turns.
        Assert.False(SoloChallengeRules.IsMatchComplete(match, new()));
    }
}
