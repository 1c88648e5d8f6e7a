namespace Studio.Game;

/// <summary>Parameters of <see cref="RateAppSoftPromptDialog"/>.</summary>
public sealed class RateAppSoftPromptDialogParams : BaseDialogParams<bool>;
