namespace Studio.Game;

/// <summary>Asks for the messages of the day.</summary>
public sealed class MOTDDialogParams : BaseDialogParams<bool>;
