namespace Studio.Game;

/// <summary>Parameters of <see cref="LetrixLeaderboardHelpDialog"/>.</summary>
public sealed class LetrixLeaderboardHelpDialogParameters : BaseDialogParams;
