namespace Studio.Game;

/// <summary>Parameters of <see cref="ExperimentOverridesDialog"/>.</summary>
public sealed class ExperimentOverridesDialogParams : DeveloperToolParams;
