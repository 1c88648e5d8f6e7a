namespace Studio.Game;

/// <summary>The tiles in front of a temple door, and the gems below them. Their positions depend only on the cycle.</summary>
public sealed record TempleBoard(int GridSize, IReadOnlyList<HiddenGem> Gems)
{
    /// <summary>The boards of all doors. A player who plays well needs 33 pickaxes for all of them.</summary>
    private static readonly TempleBoard[] _doors =
    [
        new(3, [new(2, 1)]),
        new(3, [new(2, 1), new(1, 2)]),
        new(4, [new(2, 2)]),
        new(4, [new(2, 2), new(2, 1)]),
        new(4, [new(2, 2), new(2, 1), new(1, 2)]),
    ];

    public static int DoorCount => _doors.Length;

    /// <summary>Returns the boards of all doors in order. The positions of a door's gems depend on the doors before it.</summary>
    public static TempleBoard[] LayOut(TempleState state)
    {
        var random = new Random(state.Id);
        Action<HiddenGem[]> shuffle = state.HasOwnShuffle ? places => places.Shuffle(random) : random.Shuffle;
        return [.. _doors.Select(door => door with { Gems = Place(door, [], shuffle)! })];
    }

    public bool IsCleared(HiddenGem gem, TempleState state) => gem.Cells.All(cell => state.IsBroken(cell.Row, cell.Column));

    /// <summary>Returns whether all gems are found.</summary>
    public bool IsCleared(TempleState state) => Gems.All(gem => IsCleared(gem, state));

    /// <summary>Returns whether breaking this tile reveals the last missing gem.</summary>
    public bool IsLastBlow(TempleState state, int row, int column) =>
        Gems.SelectMany(gem => gem.Cells).All(cell => cell == (row, column) || state.IsBroken(cell.Row, cell.Column));

    /// <summary>Tries all positions for the next gem until the remaining ones fit, too. Returns null if that is impossible.</summary>
    private static IReadOnlyList<HiddenGem>? Place(TempleBoard door, IReadOnlyList<HiddenGem> placed, Action<HiddenGem[]> shuffle)
    {
        if (placed.Count == door.Gems.Count)
        {
            return placed;
        }

        var gem = door.Gems[placed.Count];
        var places = (from row in Enumerable.Range(0, door.GridSize - gem.Height + 1)
                      from column in Enumerable.Range(0, door.GridSize - gem.Width + 1)
                      let there = gem with { Row = row, Column = column }
                      where !there.Cells.Any(cell => placed.Any(other => other.Covers(cell.Row, cell.Column)))
                      select there).ToArray();
        shuffle(places);
        return places.Select(there => Place(door, [.. placed, there], shuffle)).FirstOrDefault(all => all is not null);
    }
}
