namespace Studio.Game;

/// <summary>Asks for the developers' look at the player's consent.</summary>
public sealed class ComplianceTestDialogParams : DeveloperToolParams;
