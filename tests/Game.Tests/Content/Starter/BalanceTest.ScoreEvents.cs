/*
 * Plays 300 matches to collect a pool of point totals, then draws from it at random for 60 score
 * events with each number of tries from one to four. There are no assertions: the average and the
 * sorted places per event type go to a text file. One career serves all four rounds, so each round
 * continues from the state that the previous one left.
 */
namespace Studio.Game.Tests;

public sealed partial class BalanceTest
{
    [Fact]
    public async Task Measure()
    {
        ServiceLocator.SimulationManager.PersistenceEnabled = false;
        _game.Player.PlayerStats = new() { GamesPlayed = 60, BotGamesPlayed = 50, BotGamesWon = 28, AverageScore = 4500 };
        List<int> points = [];
        for (int i = 0; i < 300; i++)
        {
            points.Add((await (await SensiblePlayer.StartMatch()).PlayMatch()).playerPerformance.TotalPointsWon);
        }

        var random = new Random(3);
        await using var career = await ScoreEventCareer.Begin();
        var text = new System.Text.StringBuilder();
        // Writes every fifteenth of the 300 sorted totals, which gives 20 values from the lowest
        // upwards.
        text.AppendLine(string.Join(" ", points.Order().Where((_, i) => i % 15 == 0)));
        foreach (int tries in new[] { 1, 2, 3, 4 })
        {
            List<(string Type, int Place)> events = [];
            for (int i = 0; i < 60; i++)
            {
                events.Add(await career.Play([.. Enumerable.Range(0, tries).Select(_ => points[random.Next(points.Count)])]));
            }

            foreach (var kind in events.GroupBy(e => e.Type))
            {
                text.AppendLine($"{tries} {kind.Key} avg {kind.Average(e => e.Place):F1} : {string.Join(" ", kind.Select(e => e.Place).Order())}");
            }
        }

        File.WriteAllText("/tmp/guard-balance.txt", text.ToString());
    }
}
