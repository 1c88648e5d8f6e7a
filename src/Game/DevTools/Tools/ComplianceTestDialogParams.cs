namespace Studio.Game;

/// <summary>Parameters of <see cref="ComplianceTestDialog"/>.</summary>
public sealed class ComplianceTestDialogParams : DeveloperToolParams;
