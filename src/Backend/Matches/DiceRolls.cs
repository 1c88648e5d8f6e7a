using Studio.Game;

namespace Studio.Backend;

/// <summary>Lists all possible results of a roll. Each result is the number of dice that show each face.</summary>
internal static class DiceRolls
{
    public const int Dice = 6;

    public static IEnumerable<int[]> List(int dice, int faces = Dice) => faces == 1 ? [[dice]]
        : Enumerable.Range(0, dice + 1).SelectMany(first => List(dice - first, faces - 1).Select(others => (int[])[first, .. others]));

    /// <summary>Returns the probability that a roll shows these faces.</summary>
    /// <param name="sides">The number of possible faces, if some are excluded.</param>
    public static double FindChance(int[] faces, int sides = Dice) =>
        Factorial(faces.Sum()) / faces.Aggregate(1.0, (product, count) => product * Factorial(count)) / Math.Pow(sides, faces.Sum());

    /// <summary>Returns all ways to choose at least one of the dice.</summary>
    public static IEnumerable<int[]> FindParts(int[] faces) => faces
        .Aggregate<int, IEnumerable<int[]>>([[]], (parts, count) => parts.SelectMany(part => Enumerable.Range(0, count + 1).Select(taken => (int[])[.. part, taken])))
        .Where(part => part.Sum() > 0);

    /// <summary>Returns what can be set aside from a roll: the possible numbers of dice, with the most points for each.</summary>
    public static List<(int Dice, int Points)> FindChoices(int[] faces) =>
    [
        .. FindParts(faces).Select(part => (Count: part.Sum(), Scores: DiceScores.Find(Enumerable.Range(1, Dice).SelectMany(face => Enumerable.Repeat(face, part[face - 1])), out bool isMore), isMore))
            .Where(part => !part.isMore && part.Scores.Count > 0).GroupBy(part => part.Count).Select(parts => (parts.Key, parts.Max(part => part.Scores.Sum(score => score.Score)))),
    ];

    private static double Factorial(int number) => number < 2 ? 1 : number * Factorial(number - 1);
}
