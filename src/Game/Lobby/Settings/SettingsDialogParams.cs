namespace Studio.Game;

/// <summary>Parameters of <see cref="SettingsDialog"/>.</summary>
public sealed class SettingsDialogParams : BaseDialogParams<bool>;
