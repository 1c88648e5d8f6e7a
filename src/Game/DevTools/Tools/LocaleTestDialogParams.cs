namespace Studio.Game;

/// <summary>Asks for the developers' look at languages and texts.</summary>
public sealed class LocaleTestDialogParams : DeveloperToolParams;
