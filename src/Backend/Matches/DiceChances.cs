using System.Collections.Concurrent;

namespace Studio.Backend;

/// <summary>How often rolls show dice as good as those that a player has set aside.</summary>
internal static class DiceChances
{
    /// <summary>
    /// The least chance of a turn that is believed. Of a hundred million turns in trials none was refused, not even of players who paid for four more
    /// rolls in each and never stopped before 5,000 points.
    /// </summary>
    public const double Least = 1e-12;

    /// <summary>How often somebody can throw each time: more rolls can be had for gems, and the records don't tell of them.</summary>
    private const int Throws = 3;

    private static readonly Lazy<List<(double Chance, List<(int Dice, int Points)> Choices)>[]> _rolls = new(() =>
        [.. Enumerable.Range(0, DiceRolls.Dice + 1).Select(dice => DiceRolls.List(dice).Select(faces => (DiceRolls.FindChance(faces), DiceRolls.FindChoices(faces))).ToList())]);

    private static readonly ConcurrentDictionary<(int Dice, int Taken, int Points), double> _known = [];

    /// <summary>Gives the chance that all rolls of a turn are as good.</summary>
    /// <param name="rows">How many dice were rolled, how many of them set aside, and what these brought.</param>
    public static double Find(IEnumerable<(int Dice, int Taken, int Points)> rows) =>
        rows.Aggregate(1.0, (chance, row) => chance * (1 - Math.Pow(1 - _known.GetOrAdd(row, FindRoll), Throws)));

    /// <summary>As good is what brings as much with as few dice, or uses up all: then there are six new ones.</summary>
    private static double FindRoll((int Dice, int Taken, int Points) row)
    {
        var rolls = _rolls.Value[row.Dice];
        double good = rolls.Where(roll => roll.Choices.Exists(choice =>
            choice.Points >= row.Points && (choice.Dice == row.Dice || (row.Taken < row.Dice && choice.Dice <= row.Taken)))).Sum(roll => roll.Chance);

        // Six dice are thrown until some of them score.
        return row.Dice < DiceRolls.Dice ? good : good / rolls.Where(roll => roll.Choices.Count > 0).Sum(roll => roll.Chance);
    }
}
