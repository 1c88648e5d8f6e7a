namespace Studio.Game;

/// <summary>Asks how the player likes the game.</summary>
public sealed class RateAppSoftPromptDialogParams : BaseDialogParams<bool>;
