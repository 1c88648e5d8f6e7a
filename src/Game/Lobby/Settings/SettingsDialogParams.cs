namespace Studio.Game;

/// <summary>The answer comes when the player has closed the settings.</summary>
public sealed class SettingsDialogParams : BaseDialogParams<bool>;
