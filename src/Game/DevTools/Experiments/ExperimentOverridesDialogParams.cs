namespace Studio.Game;

/// <summary>Asks for the developers' list of experiments.</summary>
public sealed class ExperimentOverridesDialogParams : DeveloperToolParams;
