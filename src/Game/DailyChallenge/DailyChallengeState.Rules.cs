namespace Studio.Game;

public sealed partial class DailyChallengeState
{
    /// <summary>Whether a streak ends when the player starts a day: one between was missed, or the last one was not completed.</summary>
    public bool IsBrokenOn(int day) =>
        day > LastDayIndex && (day != LastDayIndex + 1 || (LastDayCompletedIndex != 0 && LastDayCompletedIndex != LastDayIndex));
}
