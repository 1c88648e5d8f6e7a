namespace Studio.Game;

/// <summary>Parameters of <see cref="DebugLogDialog"/>.</summary>
public sealed class DebugLogDialogParams : DeveloperToolParams;
