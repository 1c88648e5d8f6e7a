namespace Studio.Game;

public sealed partial class KeepStreakTuning
{
    /// <summary>The last band that a streak lies in names its flame.</summary>
    public string GetState(int streak) =>
        Costs.LastOrDefault(cost => streak >= cost.MinStreak && (cost.MaxStreak == 0 || streak <= cost.MaxStreak))?.StreakStateSwitch ?? "empty";
}
