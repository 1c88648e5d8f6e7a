namespace Studio.Game.Tests;

// Checks that abandoning matches doesn't pay off.
public sealed partial class BalanceTest
{
    /// <summary>
    /// Bots become easier after lost matches. A match abandoned after one turn doesn't count as lost, but one given up late may well be lost anyway.
    /// </summary>
    [Theory]
    [InlineData(1, 0.5, 0.6)]
    [InlineData(6, 0.7, 0.95)]
    public async Task Abandoning_a_match_makes_the_next_one_easier_only_after_several_turns(int turns, double least, double most)
    {
        const int matches = 150;
        ServiceLocator.SimulationManager.PersistenceEnabled = false;
        _game.Player.PlayerStats = new() { GamesPlayed = 50, BotGamesPlayed = 50, BotGamesWon = 28 };
        int wins = 0;
        for (int match = 0; match < matches; match++)
        {
            wins += (await (await SensiblePlayer.StartMatch()).PlayMatch()).outcome == MatchEndSummary.Outcome.Won ? 1 : 0;
            await (await SensiblePlayer.StartMatch()).GiveUp(turns);
        }

        Assert.InRange(wins / (double)matches, least, most);
    }
}
