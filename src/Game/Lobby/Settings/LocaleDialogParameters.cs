namespace Studio.Game;

/// <summary>The answer comes when the player has closed the list of languages.</summary>
public sealed class LocaleDialogParameters : BaseDialogParams<bool>;
