using System.Collections.Concurrent;

namespace Studio.Backend;

/// <summary>Calculates how likely it is to roll dice as good as those that a player has set aside.</summary>
internal static class DiceChances
{
    /// <summary>
    /// Turns that are less likely than this are refused. Of a hundred million simulated turns, none was refused, not even those of players who paid
    /// for four more rolls in each turn and never stopped before 5,000 points.
    /// </summary>
    public const double Least = 1e-12;

    /// <summary>
    /// The number of attempts that is assumed for each roll. Players can buy more rolls with gems, and match records don't contain them.
    /// </summary>
    private const int Throws = 3;

    private static readonly Lazy<List<(double Chance, List<(int Dice, int Points)> Choices)>[]> _rolls = new(() =>
        [.. Enumerable.Range(0, DiceRolls.Dice + 1).Select(dice => DiceRolls.List(dice).Select(faces => (DiceRolls.FindChance(faces), DiceRolls.FindChoices(faces))).ToList())]);

    private static readonly ConcurrentDictionary<(int Dice, int Taken, int Points), double> _known = [];

    /// <summary>Returns the probability that all rolls of a turn are at least this good.</summary>
    /// <param name="rows">For each roll, the number of dice rolled, the number set aside, and their points.</param>
    public static double Find(IEnumerable<(int Dice, int Taken, int Points)> rows) =>
        rows.Aggregate(1.0, (chance, row) => chance * (1 - Math.Pow(1 - _known.GetOrAdd(row, FindRoll), Throws)));

    /// <summary>
    /// Returns the probability of a roll that is at least as good: one with as many points from no more dice, or one that uses all dice, because the
    /// player then gets six new ones.
    /// </summary>
    private static double FindRoll((int Dice, int Taken, int Points) row)
    {
        var rolls = _rolls.Value[row.Dice];
        double good = rolls.Where(roll => roll.Choices.Exists(choice =>
            choice.Points >= row.Points && (choice.Dice == row.Dice || (row.Taken < row.Dice && choice.Dice <= row.Taken)))).Sum(roll => roll.Chance);

        // A roll of six dice is repeated until some of them score.
        return row.Dice < DiceRolls.Dice ? good : good / rolls.Where(roll => roll.Choices.Count > 0).Sum(roll => roll.Chance);
    }
}
