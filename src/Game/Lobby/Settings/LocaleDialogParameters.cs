namespace Studio.Game;

/// <summary>Parameters of <see cref="LocaleDialog"/>.</summary>
public sealed class LocaleDialogParameters : BaseDialogParams<bool>;
