namespace Studio.Game;

/// <summary>Opens the screen of teams.</summary>
public sealed class TeamDialogParams : BaseDialogParams<bool>;
