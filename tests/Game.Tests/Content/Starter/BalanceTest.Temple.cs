/*
 * Lays out the temple boards of 300 cycles and counts the blows that a careful player needs to
 * uncover all gems. CountBlows lists the possible arrangements with Arrange and narrows them down
 * after each blow. The blows add up over the doors of a cycle, and a door pays its gems only while
 * the sum is within PickaxesOfACycle.
 */
namespace Studio.Game.Tests;

// Checks the value of the temple.
public sealed partial class BalanceTest
{
    /// <summary>The pickaxe that each cycle starts with, and those from eight matches on each of its four days.</summary>
    private const int PickaxesOfACycle = 1 + 4 * 8;

    [Fact]
    public void A_regular_player_finishes_the_temple_every_other_week_and_earns_two_to_three_gems_a_day()
    {
        const int cycles = 300;
        var temple = TempleManager.GetEntityTemplate()!.Components.Temple;
        // PickaxesOfACycle relies on the four days, and the division by seven below on the weekly
        // recurrence.
        Assert.Equal((4 * 86400, 7 * 86400), (temple.Schedule.Duration, temple.Schedule.RecurDuration));
        int blows = 0;
        int gems = 0;
        int finished = 0;
        for (int cycle = 0; cycle < cycles; cycle++)
        {
            int used = 0;
            foreach (var (board, door) in TempleBoard.LayOut(TempleState.Begin(cycle)).Zip(temple.TempleConfigs))
            {
                used += CountBlows(board);
                gems += used <= PickaxesOfACycle ? door.Rewards.Single(reward => reward.GrantSubjectId == KnownETs.Gems).GrantAmount : 0;
            }

            blows += used;
            finished += used <= PickaxesOfACycle ? 1 : 0;
        }

        Assert.InRange(blows / (double)cycles, 32, 35);
        Assert.InRange(finished / (double)cycles, 0.4, 0.7);
        Assert.InRange(gems / 7.0 / cycles, 2.2, 2.8);
    }

    /// <summary>Always breaks the tile that is covered by the most gems in all arrangements that are still possible.</summary>
    private static int CountBlows(TempleBoard board)
    {
        var possible = Arrange(board, []).ToList();
        var broken = new HashSet<(int, int)>();
        var gems = board.Gems.SelectMany(gem => gem.Cells).ToHashSet();
        while (!gems.IsSubsetOf(broken))
        {
            // The real arrangement always agrees with what is seen, so it stays in the list and
            // offers an unbroken cell until all gems are uncovered.
            var (row, column) = possible.SelectMany(gems => gems).SelectMany(gem => gem.Cells).Where(cell => !broken.Contains(cell)).CountBy(cell => cell).MaxBy(count => count.Value).Key;
            broken.Add((row, column));
            int seen = GemAt(board.Gems);
            // A miss is -1 and removes the arrangements with a gem on this tile. A hit on gem 1
            // removes those with another gem or none there.
            possible.RemoveAll(gems => GemAt(gems) != seen);

            int GemAt(IReadOnlyList<HiddenGem> all) => all.Select((gem, i) => gem.Covers(row, column) ? i : -1).Max();
        }

        return broken.Count;
    }

    /// <summary>
    /// Places the gems one after another, in the order of the board, so that an index means the
    /// same gem in each arrangement. A gem of width 2 on a grid of 5 can start in columns 0 to 3.
    /// Positions that overlap an earlier gem are skipped.
    /// </summary>
    private static IEnumerable<HiddenGem[]> Arrange(TempleBoard board, HiddenGem[] placed) => placed.Length == board.Gems.Count
        ? [placed]
        : from row in Enumerable.Range(0, board.GridSize - board.Gems[placed.Length].Height + 1)
          from column in Enumerable.Range(0, board.GridSize - board.Gems[placed.Length].Width + 1)
          let gem = board.Gems[placed.Length] with { Row = row, Column = column }
          where !gem.Cells.Any(cell => placed.Any(other => other.Covers(cell.Row, cell.Column)))
          from all in Arrange(board, [.. placed, gem])
          select all;
}
