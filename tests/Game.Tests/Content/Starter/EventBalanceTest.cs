/*
 * Runs leagues, team events and score events with simulated careers and checks the average places
 * and gems. Each career is started once and then played season by season or event by event, so its
 * state carries over, and it is disposed when its test or team is done. Points come either from
 * random numbers or from a pool of matches played beforehand.
 */
namespace Studio.Game.Tests;

/// <summary>
/// Checks the rewards for places in leagues and events by running the services. The tests are slow, so they run in parallel with those of the other
/// numbers in docs/balance.md.
/// </summary>
public sealed class EventBalanceTest : IDisposable
{
    private readonly ShippedGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>"tests/Benchmarks leagues" simulates this over a longer time.</summary>
    [Fact]
    public async Task A_regular_player_reaches_the_Pro1_league_in_6_to_12_seasons()
    {
        const int cupsPerWeek = 1650;
        await using var career = await LeagueCareer.Begin(seed: 0);
        var seasons = new List<(int Place, int Gems)>();
        // The limit of 20 ends a career that never reaches the league, and the range below then
        // fails.
        while (career.Tier != "Pro1" && seasons.Count < 20)
        {
            seasons.Add(await career.Play(cupsPerWeek));
        }

        Assert.InRange(seasons.Count, 6, 12);
        Assert.InRange(seasons.Average(season => season.Gems) / 7, 2, 7);
    }

    /// <summary>
    /// Five teams play eight weekly events each, so the averages rest on 40 events.
    /// </summary>
    [Fact]
    public async Task Team_events_earn_about_one_gem_a_day()
    {
        var random = new Random(1);
        var events = new List<(string Type, int Place, int Gems)>();
        for (int team = 0; team < 5; team++)
        {
            await using var career = await TeamEventCareer.Begin(team);
            for (int week = 0; week < 8; week++)
            {
                // The 56 scores stand for eight matches on each of seven days, and each is between
                // 3500 and 5599, as the upper bound is exclusive.
                events.Add(await career.Play(Enumerable.Range(0, 56).Select(_ => random.Next(3500, 5600))));
            }
        }

        Assert.All(events.GroupBy(played => played.Type), kind => Assert.InRange(kind.Average(played => played.Place), 0.5, 2.5));
        Assert.InRange(events.Average(played => played.Gems) / 7.0, 0.8, 1.4);
    }

    /// <summary>
    /// Plays 500 matches to get a pool of points, then draws tries from it for events with one try,
    /// events with three and whole weekends. Comparing the first two shows how much further tries
    /// improve the place.
    /// </summary>
    [Fact]
    public async Task A_regular_player_ranks_about_tenth_in_score_events_with_three_tries()
    {
        ServiceLocator.SimulationManager.PersistenceEnabled = false;
        _game.Player.PlayerStats = new() { GamesPlayed = 60, BotGamesPlayed = 50, BotGamesWon = 28, AverageScore = 4500 };
        List<int> points = [];
        for (int match = 0; match < 500; match++)
        {
            points.Add((await (await SensiblePlayer.StartMatch()).PlayMatch()).playerPerformance.TotalPointsWon);
        }

        var random = new Random(1);
        await using var career = await ScoreEventCareer.Begin();
        var (few, many) = (new List<(string Type, int Place)>(), new List<(string Type, int Place)>());
        // Events change in pairs: 0 and 1 get one try, 2 and 3 get three, and so on, which makes
        // 40 of each.
        for (int i = 0; i < 80; i++)
        {
            (i % 4 < 2 ? few : many).Add(await career.Play([.. Enumerable.Range(0, i % 4 < 2 ? 1 : 3).Select(_ => points[random.Next(points.Count)])]));
        }

        Assert.All(many.GroupBy(played => played.Type), kind => Assert.InRange(kind.Average(played => played.Place), 6, 14));
        // With one try the average place has to be clearly worse, which keeps this range apart
        // from the one for three tries.
        Assert.InRange(few.Average(played => played.Place), 18, 32);
        Assert.InRange(many.Average(played => GemsFor(played.Place)) / 3, 0.8, 2);
        Assert.InRange(few.Average(played => GemsFor(played.Place)) / 3, 0.2, 1);

        // Eight matches on each day of a weekend.
        List<int> weekends = [];
        for (int week = 0; week < 30; week++)
        {
            weekends.Add((await career.PlayWeekend([.. Enumerable.Range(0, 24).Select(_ => points[random.Next(points.Count)])])).Place);
        }

        Assert.InRange(weekends.Average(), 6, 14);
        Assert.InRange(weekends.Average(GemsFor), 3, 6);

        // Uses the reward table of the high score event for all types and counts only the first
        // grant. A place that no reward covers earns 0.
        int GemsFor(int place) => ScoreEventKind.HighScore.GetTuning(_game.Player).Rewards.FirstOrDefault(reward => reward.Covers(place))?.Grants[0].GrantAmount ?? 0;
    }
}
