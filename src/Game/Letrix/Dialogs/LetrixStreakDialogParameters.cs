namespace Studio.Game;

/// <summary>Parameters of <see cref="LetrixStreakDialog"/>.</summary>
public sealed class LetrixStreakDialogParameters : BaseDialogParams<bool>;
