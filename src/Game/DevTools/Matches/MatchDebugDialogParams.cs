namespace Studio.Game;

/// <summary>Asks for the developers' list of matches.</summary>
public sealed class MatchDebugDialogParams : DeveloperToolParams;
