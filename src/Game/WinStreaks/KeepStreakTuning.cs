namespace Studio.Game;

public sealed partial class KeepStreakTuning
{
    /// <summary>Returns the flame's state for a streak. If several ranges contain the streak, the last one counts.</summary>
    public string GetState(int streak) => FindBands(streak).LastOrDefault()?.StreakStateSwitch ?? "empty";

    /// <summary>
    /// Returns the price of restoring a streak, or null if it can't be restored. If several ranges contain the streak, the first one counts.
    /// </summary>
    public KeepStreakCost? FindCost(int streak) => FindBands(streak).FirstOrDefault();

    private IEnumerable<KeepStreakCost> FindBands(int streak) =>
        Costs.Where(cost => streak >= cost.MinStreak && (cost.MaxStreak == 0 || streak <= cost.MaxStreak));
}
