namespace Studio.Game;

/// <summary>Parameters of <see cref="MatchDebugDialog"/>.</summary>
public sealed class MatchDebugDialogParams : DeveloperToolParams;
