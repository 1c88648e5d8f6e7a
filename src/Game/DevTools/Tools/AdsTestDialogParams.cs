namespace Studio.Game;

/// <summary>Parameters of <see cref="AdsTestDialog"/>.</summary>
public sealed class AdsTestDialogParams : DeveloperToolParams;
