namespace Studio.Game;

/// <summary>Parameters of <see cref="MOTDDialog"/>.</summary>
public sealed class MOTDDialogParams : BaseDialogParams<bool>;
