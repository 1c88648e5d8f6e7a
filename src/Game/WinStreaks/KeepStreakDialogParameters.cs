namespace Studio.Game;

/// <summary>Asks whether a streak of wins shall go on that a lost match has broken.</summary>
public sealed class KeepStreakDialogParameters : BaseDialogParams<bool>
{
    public required int WinStreak { get; init; }
}
