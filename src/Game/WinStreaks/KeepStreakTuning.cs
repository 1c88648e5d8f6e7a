namespace Studio.Game;

public sealed partial class KeepStreakTuning
{
    /// <summary>The last band that a streak lies in names its flame.</summary>
    public string GetState(int streak) => FindBands(streak).LastOrDefault()?.StreakStateSwitch ?? "empty";

    /// <summary>The first band that a streak lies in says what it costs to keep it; null for none.</summary>
    public KeepStreakCost? FindCost(int streak) => FindBands(streak).FirstOrDefault();

    private IEnumerable<KeepStreakCost> FindBands(int streak) =>
        Costs.Where(cost => streak >= cost.MinStreak && (cost.MaxStreak == 0 || streak <= cost.MaxStreak));
}
