namespace Studio.Game;

/// <summary>Asks for the trial of adverts.</summary>
public sealed class AdsTestDialogParams : DeveloperToolParams;
