namespace Studio.Game;

/// <summary>Asks for the time tool.</summary>
public sealed class TimeTestDialogParams : DeveloperToolParams;
