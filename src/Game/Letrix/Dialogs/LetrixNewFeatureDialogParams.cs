namespace Studio.Game;

/// <summary>Asks for the announcement of the word game.</summary>
public sealed class LetrixNewFeatureDialogParams : BaseDialogParams<bool>;
