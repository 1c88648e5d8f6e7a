namespace Studio.Game;

/// <summary>Parameters of <see cref="TeamEmblemSelectionDialog"/>. The result is the name of the chosen emblem, initially the current one.</summary>
public sealed class TeamEmblemSelectionDialogParams : BaseDialogParams<string>;
