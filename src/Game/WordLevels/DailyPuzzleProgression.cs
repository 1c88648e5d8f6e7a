namespace Studio.Game;

/// <summary>How far the player is in the daily puzzles.</summary>
public sealed partial class DailyPuzzleProgression
{
    /// <summary>The game time, moved by the developers' days.</summary>
    public DateTime CurrentDate => GameTime.Now.AddDays(AdminDateOffset);
}
