namespace Studio.Game;

/// <summary>Asks for the points of the word game's leaderboard.</summary>
public sealed class LetrixLeaderboardHelpDialogParameters : BaseDialogParams;
