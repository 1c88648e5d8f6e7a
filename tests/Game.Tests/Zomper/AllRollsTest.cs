/*
 * Runs through all 6^6 = 46656 ordered rolls and compares the game's total score, and whether dice
 * are left over, with the result of Score. Score depends only on which dice there are, so its
 * result is cached under the sorted dice, while the game receives each roll in its own order.
 * Score and Remove work on strings of digits and take their combinations from the ordered list
 * that ListCombinations builds once.
 */
namespace Studio.Game.Tests;

/// <summary>
/// Compares the scores of all rolls of six dice with a second, simple calculation: it repeatedly takes the first combination in a list that the
/// remaining dice contain.
/// </summary>
public class AllRollsTest
{
    private static readonly List<(string Dice, int Points)> _combinations = ListCombinations();

    [Fact]
    public void Every_roll_of_six_dice_matches_an_independently_calculated_score()
    {
        using var app = new GameApp();
        var expected = new Dictionary<string, (int Points, bool HasRest)>();
        int[] dice = new int[6];
        for (int roll = 0; roll < 46656; roll++)
        {
            for (int i = 0, rest = roll; i < 6; i++, rest /= 6)
            {
                // The roll number is read as six base-6 digits, lowest first: roll 7 gives the
                // dice 2, 2, 1, 1, 1, 1.
                dice[i] = (rest % 6) + 1;
            }

            string sorted = string.Concat(dice.Order());
            if (!expected.TryGetValue(sorted, out var want))
            {
                expected[sorted] = want = Score(sorted);
            }

            var scores = ServiceLocator.Zomper.GetScoresForDice(dice, out bool hasRest);
            // The sorted dice stand on both sides so that a failure shows which roll it was.
            Assert.Equal((sorted, want), (sorted, (ServiceLocator.Zomper.GetTotalScore(scores), hasRest)));
        }

        // Six dice with six faces form C(11, 5) = 462 different combinations when order is
        // ignored.
        Assert.Equal(462, expected.Count);
    }

    private static (int Points, bool HasRest) Score(string dice)
    {
        int points = 0;
        // The default tuple has a null Dice, which ends the loop when nothing fits. For "112345"
        // it takes "1", "1" and "5", which makes 250 points and leaves "234".
        while (_combinations.FirstOrDefault(c => Remove(dice, c.Dice) is not null) is { Dice: not null } found)
        {
            points += found.Points;
            dice = Remove(dice, found.Dice)!;
        }

        return (points, dice.Length > 0);
    }

    private static string? Remove(string dice, string part)
    {
        // Each die found is taken out of the local string, so a part with two equal dice needs two
        // of them in the roll.
        foreach (char die in part)
        {
            int at = dice.IndexOf(die, StringComparison.Ordinal);
            if (at < 0)
            {
                return null;
            }

            dice = dice.Remove(at, 1);
        }

        return dice;
    }

    private static List<(string Dice, int Points)> ListCombinations()
    {
        const string faces = "123456";
        var pairs = faces.SelectMany(a => faces.Select(b => (A: a, B: b))).Where(p => p.A != p.B).ToList();
        // The order is part of the rules, because Score takes the first match. "111122" yields
        // 1500 as four and a pair, since that entry comes before "1111" with 2000. Three pairs
        // appear once per arrangement, which doesn't change the result.
        return
        [
            ("123456", 1500),
            ("111111", 4000),
            .. "23456".Select(f => (new string(f, 6), 3000)),
            .. pairs.Select(p => (new string(p.A, 4) + new string(p.B, 2), 1500)),
            .. pairs.Select(p => (new string(p.A, 3) + new string(p.B, 3), 2500)),
            .. pairs.SelectMany(p => faces.Where(c => c != p.A && c != p.B).Select(c => ($"{p.A}{p.A}{p.B}{p.B}{c}{c}", 1500))),
            ("11111", 3000),
            .. "23456".Select(f => (new string(f, 5), 2000)),
            ("1111", 2000),
            .. "23456".Select(f => (new string(f, 4), 1000)),
            ("111", 1000), ("222", 200), ("333", 300), ("444", 400), ("555", 500), ("666", 600),
            ("1", 100), ("5", 50),
        ];
    }
}
