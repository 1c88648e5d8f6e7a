namespace Studio.Game;

/// <summary>Asks whom to play with. The answer tells whether a match has begun.</summary>
public sealed class FindPlayerDialogParameters : BaseDialogParams<bool>;
