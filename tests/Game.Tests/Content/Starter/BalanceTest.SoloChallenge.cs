/*
 * Plays each objective of the solo challenge 100 times and converts the share of wins into the
 * gems that two tries bring. The tries share one match id and one player, so the state is reset
 * before each of them.
 */
namespace Studio.Game.Tests;

public sealed partial class BalanceTest
{
    [Fact]
    public async Task A_regular_player_earns_two_to_three_gems_with_two_tries_at_the_solo_challenge()
    {
        const int tries = 100;
        ServiceLocator.SimulationManager.PersistenceEnabled = false;
        _game.Player.PlayerStats = new() { GamesPlayed = 60 };
        var tuning = SoloChallengeManager.Tuning!;
        var chances = new List<double>();
        foreach (var goal in tuning.Objectives)
        {
            int won = 0;
            for (int i = 0; i < tries; i++)
            {
                _game.Player.ResolvedMatches.Remove(SoloChallengeManager.MatchId);
                _game.Player.SoloChallengeState = new() { CurrentObjectiveId = goal.Id, DailyCycleDayIndex = SoloChallengeManager.Today, Status = SoloChallengeStatus.SoloChallengeInProgress };
                var player = await SensiblePlayer.StartMatch(LocalMatchType.SoloChallenge, SoloChallengeManager.MatchId, SoloChallengeManager.MatchId);
                // The score and the turns left are read whenever a turn is chosen, so the choice
                // follows the current state of the match.
                player.Choose = turn => SoloPlayer.Choose(turn, goal, player.Handler.GameState.MyPlayer!.Score, goal.TurnLimit - player.Handler.GameState.Turns.Count);
                won += (await player.PlayMatch()).outcome == MatchEndSummary.Outcome.Won ? 1 : 0;
            }

            chances.Add((double)won / tries);
        }

        Assert.All(chances, chance => Assert.InRange(chance, 0.35, 0.95));
        // The chance to win at least one of two tries: 0.6 becomes 1 - 0.4 * 0.4 = 0.84.
        Assert.InRange(chances.Average(chance => 1 - Math.Pow(1 - chance, 2)) * tuning.RewardGems, 2.1, 3);
    }
}
