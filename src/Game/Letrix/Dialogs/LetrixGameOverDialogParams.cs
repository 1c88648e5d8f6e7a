namespace Studio.Game;

/// <summary>Asks for the end of a word that was not found.</summary>
public sealed class LetrixGameOverDialogParams() : LetrixWordDialogParams(nameof(LetrixGameOverDialog));
