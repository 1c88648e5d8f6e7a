using Studio.Backend;

namespace Studio.Benchmarks;

/// <summary>
/// Calculates how likely a turn with many points is with the best possible strategy. The match service only rejects turns that are even less likely;
/// see GreatTurns there.
/// </summary>
internal sealed class DiceLuck
{
    private const int Dice = DiceRolls.Dice;
    private const int Step = 50;
    private const int Highest = 12_000;

    /// <summary>Number of extra rolls that a player could buy in every single turn. They cost more than a dollar.</summary>
    private const int MoreRolls = 4;

    /// <summary>All possible throws by number of dice. Each throw is stored as the number of dice per face.</summary>
    private readonly List<int[]>[] _throws = [.. Enumerable.Range(0, Dice + 1).Select(count => DiceRolls.List(count).ToList())];

    /// <summary>The choices that each throw allows: how many dice are set aside, and the most points for that number of dice.</summary>
    private readonly List<(int Dice, int Points)>[][] _choices;

    /// <summary>The possible results of each throw when some of its dice are rolled again.</summary>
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
            Console.WriteLine($"Chance of a turn with {points,6} points, for players who aim for it: {luck.Solve(0, score => score >= points ? 1 : 0):P3}, or with {MoreRolls} extra rolls per turn {luck.Solve(MoreRolls, score => score >= points ? 1 : 0):P3}");
        }

        Balance.Print("Turns per 4,000-point turn, no extra rolls", 1 / luck.FindChance(4000), 60, 1000);
        Balance.Print("The same with extra rolls in each turn", 1 / luck.Solve(MoreRolls, score => score >= 4000 ? 1 : 0), 1.9, 1000);
    }

    /// <summary>Returns the probability of scoring this many points in a turn, for a player who aims for nothing else.</summary>
    public double FindChance(int points) =>
        _chances.TryGetValue(points, out double chance) ? chance : _chances[points] = Solve(0, score => score >= points ? 1 : 0);

    /// <summary>Returns the highest expected value of a turn.</summary>
    /// <param name="helps">How often the player can roll some dice again, or undo a bust.</param>
    /// <param name="rate">Returns the value of a turn with the given points.</param>
    private double Solve(int helps, Func<int, double> rate)
    {
        const int last = Highest / Step;

        // Indexed by points, dice to roll and remaining helps. Points only grow when dice are set aside, so everything that a state depends on has
        // already been calculated.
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

                    // A throw of all six dice is repeated until some of them score.
                    var possible = Enumerable.Range(0, values.Length).Where(i => count < Dice || _choices[count][i].Count > 0).ToList();
                    best[score, count, help] = possible.Sum(i => values[i] * DiceRolls.FindChance(_throws[count][i], Dice)) / possible.Sum(i => DiceRolls.FindChance(_throws[count][i], Dice));
                    fewer = values;
                }
            }
        }

        return best[0, Dice, helps];
    }

    /// <summary>If only one or two dice are rolled again, they never show their old faces.</summary>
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
