namespace Studio.Game;

/// <summary>Parameters of <see cref="LetrixNewFeatureDialog"/>.</summary>
public sealed class LetrixNewFeatureDialogParams : BaseDialogParams<bool>;
