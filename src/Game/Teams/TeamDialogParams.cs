namespace Studio.Game;

/// <summary>Parameters of <see cref="TeamDialog"/>.</summary>
public sealed class TeamDialogParams : BaseDialogParams<bool>;
