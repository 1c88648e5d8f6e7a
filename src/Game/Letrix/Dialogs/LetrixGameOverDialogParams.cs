namespace Studio.Game;

/// <summary>Parameters of <see cref="LetrixGameOverDialog"/>.</summary>
public sealed class LetrixGameOverDialogParams() : LetrixWordDialogParams(nameof(LetrixGameOverDialog));
