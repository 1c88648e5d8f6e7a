/*
 * Measures the win rate against the bot of each play-offs round with real matches, and multiplies
 * the rates into the chance of a title. The champion reward times this chance is what a run earns.
 */
namespace Studio.Game.Tests;

public sealed partial class BalanceTest
{
    [Fact]
    public async Task A_free_play_offs_run_earns_about_two_gems_and_a_paid_one_costs_more_than_it_earns()
    {
        const int matches = 120;
        ServiceLocator.SimulationManager.PersistenceEnabled = false;
        _game.Player.PlayerStats = new() { GamesPlayed = 60, BotGamesPlayed = 60, BotGamesWon = 33, AverageScore = 4500 };
        var tuning = ServiceLocator.PlayOffs.GetTuningComponent()!;
        double title = 1;
        foreach (int bot in tuning.NormalDifficultyEtids)
        {
            int won = 0;
            for (int i = 0; i < matches; i++)
            {
                // The matches share one id, so the result and the turns of the previous one must
                // go before the next can start afresh.
                _game.Player.ResolvedMatches.Remove(PlayOffsManager.PlayOffsMatchId);
                _game.Player.PlayerTurnStates.Remove(PlayOffsManager.PlayOffsMatchId);
                var player = await SensiblePlayer.StartMatch(LocalMatchType.PlayOffs, PlayOffsManager.PlayOffsMatchId, PlayOffsManager.PlayOffsMatchId, bot);
                won += (await player.PlayMatch()).outcome == MatchEndSummary.Outcome.Won ? 1 : 0;
            }

            // The rounds must be won in a row: three at 0.5 each give 0.125.
            title *= (double)won / matches;
        }

        double gems = title * tuning.ChampionRewardGems;
        Assert.InRange(gems, 1.2, 2.5);
        Assert.True(tuning.PaidEntryCostGems > gems);
        Assert.Equal(tuning.NormalDifficultyEtids, tuning.ChampionDifficultyEtids);
    }
}
