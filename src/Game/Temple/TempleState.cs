namespace Studio.Game;

// The progress in a cycle. Broken tiles are stored as pairs of row and column, in the order in which they were broken.
public sealed partial class TempleState
{
    /// <summary>Creates the state of a new cycle.</summary>
    public static TempleState Begin(int cycleId) => new() { Id = cycleId, HasOwnShuffle = true };

    public bool IsOver => DoorsCompleted >= TempleBoard.DoorCount;

    public bool IsBroken(int row, int column)
    {
        for (int i = 0; i + 1 < TilesCleared.Count; i += 2)
        {
            if (TilesCleared[i] == row && TilesCleared[i + 1] == column)
            {
                return true;
            }
        }

        return false;
    }
}
