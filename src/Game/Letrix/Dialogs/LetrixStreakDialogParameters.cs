namespace Studio.Game;

/// <summary>Asks whether a broken streak shall go on.</summary>
public sealed class LetrixStreakDialogParameters : BaseDialogParams<bool>;
