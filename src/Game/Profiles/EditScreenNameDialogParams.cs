namespace Studio.Game;

/// <summary>Asks the player for a name.</summary>
public sealed class EditScreenNameDialogParams : BaseDialogParams<bool>;
