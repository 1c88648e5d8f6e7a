namespace Studio.Game;

/// <summary>Asks for the trial of messages to the device.</summary>
public sealed class PNTestDialogParams : DeveloperToolParams;
