namespace Studio.Game;

/// <summary>Parameters of <see cref="LocaleTestDialog"/>.</summary>
public sealed class LocaleTestDialogParams : DeveloperToolParams;
