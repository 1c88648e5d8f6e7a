using Studio.Backend;

namespace Studio.Benchmarks;

/// <summary>
/// Finds by calculation how much luck the best of all ways to play can bring in a turn. The match service refuses only what lies beyond: see
/// GreatTurns there.
/// </summary>
internal sealed class DiceLuck
{
    private const int Dice = DiceRolls.Dice;
    private const int Step = 50;
    private const int Highest = 12_000;

    /// <summary>How many rolls a player may buy in a turn, turn after turn. They cost more than a dollar.</summary>
    private const int MoreRolls = 4;

    /// <summary>All throws of some dice, as how many of them show each face.</summary>
    private readonly List<int[]>[] _throws = [.. Enumerable.Range(0, Dice + 1).Select(count => DiceRolls.List(count).ToList())];

    /// <summary>What can be set aside from each throw: how many dice, and the most points that so many bring.</summary>
    private readonly List<(int Dice, int Points)>[][] _choices;

    /// <summary>What can come of each throw when some of its dice are rolled once more.</summary>
    private readonly List<List<(int Throw, double Chance)>>[][] _reRolls;

    private readonly Dictionary<int, double> _chances = [];

    public DiceLuck()
    {
        var places = _throws.Select(all => all.Select((faces, i) => (Key: Name(faces), i)).ToDictionary(item => item.Key, item => item.i)).ToArray();
        _choices = [.. _throws.Select(all => all.Select(DiceRolls.FindChoices).ToArray())];
        _reRolls = [.. _throws.Select((all, count) => all.Select(faces => FindReRolls(faces, places[count])).ToArray())];
    }

    public static void Run()
    {
        var luck = new DiceLuck();
        foreach (int points in new[] { 2500, 4000, 8000, 10_000 })
        {
            Console.WriteLine($"A turn of {points,6} points comes to who wants nothing else in {luck.Solve(0, score => score >= points ? 1 : 0):P3} of all turns, with {MoreRolls} more rolls a turn in {luck.Solve(MoreRolls, score => score >= points ? 1 : 0):P3}");
        }

        Balance.Print("Turns for one of 4,000 points without more rolls", 1 / luck.FindChance(4000), 60, 1000);
        Balance.Print("The same with more rolls in each", 1 / luck.Solve(MoreRolls, score => score >= 4000 ? 1 : 0), 1.9, 1000);
    }

    /// <summary>How often so many points come to who wants nothing else.</summary>
    public double FindChance(int points) =>
        _chances.TryGetValue(points, out double chance) ? chance : _chances[points] = Solve(0, score => score >= points ? 1 : 0);

    /// <summary>Gives the most that a turn can be worth on average.</summary>
    /// <param name="helps">How often the player can roll some dice once more, or take back a bust.</param>
    /// <param name="rate">What a turn is worth by its points.</param>
    private double Solve(int helps, Func<int, double> rate)
    {
        const int last = Highest / Step;

        // By points, dice to roll, and helps that are left. More points come only by setting dice aside, so all is known that a state needs.
        double[,,] best = new double[last + (Highest / Step), Dice + 1, helps + 1];
        for (int score = best.GetLength(0) - 1; score >= 0; score--)
        {
            for (int count = 1; count <= Dice; count++)
            {
                double[] fewer = [];
                for (int help = 0; help <= helps; help++)
                {
                    if (score >= last)
                    {
                        best[score, count, help] = rate(Highest);
                        continue;
                    }

                    double afterBust = Math.Max(rate(0), help == 0 || count == Dice ? 0 : Math.Max(rate(score * Step), best[score, count, help - 1]));
                    double[] values = new double[_throws[count].Count];
                    for (int i = 0; i < values.Length; i++)
                    {
                        double value = _choices[count][i].Count == 0 ? afterBust : 0;
                        foreach (var (dice, points) in _choices[count][i])
                        {
                            int next = score + (points / Step);
                            value = Math.Max(value, Math.Max(rate(next * Step), best[next, dice == count ? Dice : count - dice, help]));
                        }

                        foreach (var results in help == 0 ? [] : _reRolls[count][i])
                        {
                            value = Math.Max(value, results.Sum(result => result.Chance * fewer[result.Throw]));
                        }

                        values[i] = value;
                    }

                    // Six dice are thrown until some of them score.
                    var possible = Enumerable.Range(0, values.Length).Where(i => count < Dice || _choices[count][i].Count > 0).ToList();
                    best[score, count, help] = possible.Sum(i => values[i] * DiceRolls.FindChance(_throws[count][i], Dice)) / possible.Sum(i => DiceRolls.FindChance(_throws[count][i], Dice));
                    fewer = values;
                }
            }
        }

        return best[0, Dice, helps];
    }

    /// <summary>One or two dice come back with faces that neither has shown.</summary>
    private List<List<(int Throw, double Chance)>> FindReRolls(int[] faces, Dictionary<string, int> places) =>
    [
        .. DiceRolls.FindParts(faces).Select(part =>
        {
            bool isNew = part.Sum() <= 2;
            return _throws[part.Sum()].Where(rolled => !isNew || !rolled.Where((count, face) => count > 0 && part[face] > 0).Any())
                .Select(rolled => (places[Name(faces.Select((count, face) => count - part[face] + rolled[face]))], DiceRolls.FindChance(rolled, Dice - (isNew ? part.Count(count => count > 0) : 0)))).ToList();
        }),
    ];

    private static string Name(IEnumerable<int> faces) => string.Concat(faces);
}
