/*
 * Simulates league careers for players of different diligence and prints their tiers, places and
 * gems. Run first plays real matches to get a pool of results, from which Week draws at random to
 * work out a season's cups. Play feeds those cups to a LeagueCareer season by season, with several
 * careers at once, and returns every season for the averages that Run hands to Balance.Print. The
 * cups per action come from the leagues file, which is read when the class is first used.
 */
using Studio.Game;
using Studio.Game.Tests;

namespace Studio.Benchmarks;

/// <summary>Plays ten thousand league seasons: how far regular, eager and idle players get, and what they win.</summary>
internal static class LeagueBalance
{
    private const int Careers = 25;
    private const int Seasons = 400;
    private const int MatchesPerWeek = 56;
    private const int Year = 52;

    /// <summary>Wins bring half as many cups again on two days of the week.</summary>
    private const double Weekend = 1 + (0.5 * 2 / 7);
    private static readonly int _cups = FindCups(LeagueAction.WinMatch);
    private static readonly int _superCups = FindCups(LeagueAction.SuperScore);

    public static async Task Run()
    {
        // 60 games of 10 matches each give a pool of 600, played one after another because they
        // share GameState.Player.
        var matches = Enumerable.Range(0, 60).SelectMany(PlayMatches).ToList();
        Console.WriteLine($"A match earns {matches.Average(match => match.IsWon ? _cups * Weekend : 0):F1} cups for the win and {matches.Average(match => match.SuperCups):F1} for super scores");
        var idle = await Play("Idle players", 4, _ => 0);
        Balance.Print("Promotions of idle players", Share(idle, season => season.Tier != "Beginner1"), 0, 0);
        await Play("Players with two matches a day", 4, random => Week(matches, MatchesPerWeek / 4, random));
        var regular = await Play("Regular players", Careers, random => Week(matches, MatchesPerWeek, random));
        // The index of the first season beyond the rookies equals the number of seasons before it.
        Balance.Print("Seasons until Pro1", regular.Average(career => career.FindIndex(IsBeyondRookies)), 6, 10);
        Balance.Print("Players who reach it within a year", Share(regular.ConvertAll(career => career.Take(Year).ToList()), IsBeyondRookies, anyOf: true), 1, 1);
        Balance.Print("Gems a day in the first year", regular.Average(career => career.Take(Year).Average(season => season.Gems)) / 7, 1.5, 3.5);
        await Play("Players with twenty matches a day", 4, random => Week(matches, 140, random));
    }

    /// <summary>
    /// Single makes a missing or duplicate action fail instead of yielding a wrong amount.
    /// </summary>
    private static int FindCups(string action) => Json.ReadObject(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "ServiceData", "leagues.json")))!
        .SafeGetList("actions")!.OfType<Dictionary<string, object?>>().Single(known => known.SafeGetString("ScoringName") == action).SafeGetInt("ScoringAmount");

    /// <summary>
    /// Goes by the first letter of the tier alone, so a new tier that starts with B or R would
    /// count as not beyond.
    /// </summary>
    private static bool IsBeyondRookies((string Tier, int Place, int Gems) season) => season.Tier[0] is not ('B' or 'R');

    private static async Task<List<List<(string Tier, int Place, int Gems)>>> Play(string name, int careers, Func<Random, int> earn)
    {
        // The number of careers also decides their length: 25 careers last 400 seasons, while 4
        // last 52 and make 208 seasons in all.
        int seasons = careers == Careers ? Seasons : Year;
        var all = (await Task.WhenAll(Enumerable.Range(0, careers).Select(async seed =>
        {
            // The seed is the number of the career, so its draws don't depend on how the careers
            // overlap.
            var random = new Random(seed);
            await using var career = await LeagueCareer.Begin(seed);
            var played = new List<(string Tier, int Place, int Gems)>();
            for (int season = 0; season < seasons; season++)
            {
                // Read before the season is played, since the result may move the player to
                // another tier.
                string tier = career.Tier;
                var (place, gems) = await career.Play(earn(random));
                played.Add((tier, place, gems));
            }

            return played;
        }))).ToList();
        Console.WriteLine($"\n{name}, {careers * seasons} seasons");
        foreach (var tier in all.SelectMany(career => career).GroupBy(season => season.Tier))
        {
            // Places count from 0 and are printed from 1.
            Console.WriteLine($"  {tier.Key,-10} {tier.Count(),6} seasons, place {tier.Average(season => season.Place) + 1:F1}, {tier.Average(season => season.Gems):F1} gems");
        }

        return all;
    }

    /// <summary>
    /// If one of two careers has a single matching season out of 10, the share is 0.5 with anyOf,
    /// which counts careers, and 0.05 without, which counts seasons.
    /// </summary>
    private static double Share(List<List<(string Tier, int Place, int Gems)>> careers, Func<(string Tier, int Place, int Gems), bool> isMeant, bool anyOf = false) =>
        anyOf ? careers.Average(career => career.Exists(season => isMeant(season)) ? 1.0 : 0) : careers.SelectMany(career => career).Average(season => isMeant(season) ? 1.0 : 0);

    /// <summary>
    /// A match can be drawn more than once. Fractions of cups are kept until the whole sum is cut
    /// to an integer.
    /// </summary>
    private static int Week(List<(bool IsWon, int SuperCups)> matches, int count, Random random) => (int)Enumerable.Range(0, count)
        .Select(_ => matches[random.Next(matches.Count)]).Sum(match => (match.IsWon ? _cups * Weekend : 0) + match.SuperCups);

    private static List<(bool IsWon, int SuperCups)> PlayMatches(int seed)
    {
        using var game = new PlayedGame(seed);
        GameState.Player.PlayerStats = new() { GamesPlayed = 50, BotGamesPlayed = 50, BotGamesWon = 28, AverageScore = 4500 };
        // The list is filled before the game is disposed. Only turns that scored are searched for
        // super scores.
        return [.. Enumerable.Range(0, 10).Select(_ => PlayedGame.Play()).Select(match =>
            (match.IsWon, match.MyTurns.Where(turn => turn.Score > 0).Sum(turn => ZomperMatchHandler.CountSuperScores(turn.Boards) * _superCups)))];
    }
}
