namespace Studio.Game;

/// <summary>Parameters of <see cref="DebugFollowersDialog"/>.</summary>
public sealed class DebugFollowersDialogParams : DeveloperToolParams;
