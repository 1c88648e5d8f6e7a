namespace Studio.Game;

/// <summary>Parameters of <see cref="FindPlayerDialog"/>. The result is whether a match was started.</summary>
public sealed class FindPlayerDialogParameters : BaseDialogParams<bool>;
