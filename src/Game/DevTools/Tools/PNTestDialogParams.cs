namespace Studio.Game;

/// <summary>Parameters of <see cref="PNTestDialog"/>.</summary>
public sealed class PNTestDialogParams : DeveloperToolParams;
