namespace Studio.Game;

/// <summary>The player's progress in the daily puzzles.</summary>
public sealed partial class DailyPuzzleProgression
{
    /// <summary>The game time, shifted by the developers' offset in days.</summary>
    public DateTime CurrentDate => GameTime.Now.AddDays(AdminDateOffset);
}
