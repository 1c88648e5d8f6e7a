namespace Studio.Game;

/// <summary>Parameters of <see cref="GiftsDialog"/>.</summary>
public sealed class GiftsDialogParams : BaseDialogParams<bool>;
