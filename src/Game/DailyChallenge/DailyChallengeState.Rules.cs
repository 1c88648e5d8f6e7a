namespace Studio.Game;

public sealed partial class DailyChallengeState
{
    /// <summary>Returns true if starting this day ends the streak, because the player has missed a day or hasn't completed the last one.</summary>
    public bool IsBrokenOn(int day) =>
        day > LastDayIndex && (day != LastDayIndex + 1 || (LastDayCompletedIndex != 0 && LastDayCompletedIndex != LastDayIndex));
}
