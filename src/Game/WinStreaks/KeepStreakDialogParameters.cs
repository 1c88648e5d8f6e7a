namespace Studio.Game;

/// <summary>Parameters of <see cref="KeepStreakDialog"/>.</summary>
public sealed class KeepStreakDialogParameters : BaseDialogParams<bool>
{
    public required int WinStreak { get; init; }
}
