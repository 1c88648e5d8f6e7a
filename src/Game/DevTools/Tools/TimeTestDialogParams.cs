namespace Studio.Game;

/// <summary>Parameters of <see cref="TimeTestDialog"/>.</summary>
public sealed class TimeTestDialogParams : DeveloperToolParams;
