namespace Studio.Game;

/// <summary>Asks for the developers' look at the log.</summary>
public sealed class DebugLogDialogParams : DeveloperToolParams;
