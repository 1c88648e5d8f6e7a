namespace Studio.Game;

/// <summary>Asks for a team's emblem. The answer is its name: the one that was chosen before, unless the player takes another.</summary>
public sealed class TeamEmblemSelectionDialogParams : BaseDialogParams<string>;
