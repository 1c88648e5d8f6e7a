namespace Studio.Game;

/// <summary>Asks for the page of free gifts.</summary>
public sealed class GiftsDialogParams : BaseDialogParams<bool>;
