/*
 * Checks that DiceChances tells implausible rolls from lucky ones. One test passes it fixed turns;
 * the other simulates matches, in which PlayTurn follows a simple strategy and Roll supplies what
 * the thrown dice allow. Both describe a turn as rows of dice rolled, dice taken and points, and
 * compare the result of DiceChances.Find with DiceChances.Least.
 */
namespace Studio.Backend.Tests;

public sealed class DiceChancesTest
{
    /// <summary>What can be set aside from each roll, by the faces of its dice.</summary>
    private readonly Dictionary<int, List<(int Dice, int Points)>> _choices = [];

    /// <summary>
    /// The groups of a board are the dice taken from successive rolls: 222 444 gives one row with 6
    /// dice rolled and 3 taken, then one with 3 and 3.
    /// </summary>
    [Theory]
    [InlineData("1 1 1 1 1 1", 1, true)]
    [InlineData("1 1 1 1 1 1", 20, false)]
    [InlineData("111111", 1, true)]
    [InlineData("111111", 3, false)]
    [InlineData("123456", 3, true)]
    [InlineData("222 444", 3, true)]
    public void Implausible_dice_rolls_are_detected(string board, int times, bool isBelieved)
    {
        List<(int Dice, int Taken, int Points)> rows = [];
        int left = DiceRolls.Dice;
        foreach (string row in board.Split(' '))
        {
            rows.Add((left, row.Length, Studio.Game.DiceScores.Find(row.Select(die => die - '0'), out _).Sum(score => score.Score)));
            left -= row.Length;
        }

        Assert.Equal(isBelieved, DiceChances.Find(Enumerable.Repeat(rows, times).SelectMany(turn => turn)) > DiceChances.Least);
    }

    /// <summary>Each player plays 20,000 matches, and some buy four more rolls in every turn.</summary>
    [Theory]
    [InlineData(400, false, 0)]
    [InlineData(1000, true, 0)]
    [InlineData(2500, false, 4)]
    [InlineData(5000, true, 0)]
    [InlineData(5000, false, 4)]
    public void Lucky_but_honest_players_are_not_flagged_as_cheating(int goal, bool takesAll, int moreRolls)
    {
        const int matches = 20_000;
        // The fixed seed gives the same rolls in each run, so a failure can be repeated.
        var random = new Random(goal + moreRolls);
        for (int match = 0; match < matches; match++)
        {
            for (int score = 0, turns = 0; score < 5000 && turns < 12; turns++)
            {
                var (points, rows) = PlayTurn(random, goal, takesAll, moreRolls);
                Assert.True(points == 0 || DiceChances.Find(rows) > DiceChances.Least, $"{points}: {string.Join(' ', rows)}");
                score += points;
            }
        }
    }

    /// <summary>Rolls until the goal is reached or no dice score. After using all six dice, always continues with new ones.</summary>
    private (int Points, List<(int Dice, int Taken, int Points)> Rows) PlayTurn(Random random, int goal, bool takesAll, int moreRolls)
    {
        List<(int Dice, int Taken, int Points)> rows = [];
        int left = DiceRolls.Dice;
        int points = 0;
        while (points < goal || left == DiceRolls.Dice)
        {
            // Ends a streak of full sets at twice the goal. With a goal of 400 and six new dice,
            // the player rolls on at 450 but stops at 800.
            if (points >= 2 * goal && points > 0)
            {
                break;
            }

            var choices = Roll(random, left);
            if (choices.Count > 0)
            {
                // Without takesAll, a choice that uses up the dice comes first, then the one with
                // the most points per die: 100 for one die beats 200 for three, which is 66 each.
                var (dice, worth) = takesAll ? choices.MaxBy(choice => choice.Dice) : choices.MaxBy(choice => choice.Dice == left ? int.MaxValue : choice.Points / choice.Dice);
                rows.Add((left, dice, worth));
                points += worth;
                left = left == dice ? DiceRolls.Dice : left - dice;
            }
            else if (left < DiceRolls.Dice && moreRolls-- <= 0)
            {
                // A roll of fewer than six dice scored nothing and no extra rolls are left; with 4
                // of them, the fifth such roll loses the turn. A worthless roll of all six is
                // repeated at no cost.
                return (0, []);
            }
        }

        return (points, rows);
    }

    private List<(int Dice, int Points)> Roll(Random random, int dice)
    {
        int[] faces = new int[DiceRolls.Dice];
        for (int i = 0; i < dice; i++)
        {
            faces[random.Next(faces.Length)]++;
        }

        // Reads the counts as digits in base 7, since each is 0 to 6, so different rolls get
        // different numbers. One die of the first face and two of the last give 16807 + 2 = 16809.
        int name = faces.Aggregate(0, (name, count) => (name * 7) + count);
        // Equal rolls share one stored list, so callers must not change it.
        return _choices.TryGetValue(name, out var known) ? known : _choices[name] = DiceRolls.FindChoices(faces);
    }
}
