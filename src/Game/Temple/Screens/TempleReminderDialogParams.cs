namespace Studio.Game;

/// <summary>Parameters of <see cref="TempleReminderDialog"/>.</summary>
public sealed class TempleReminderDialogParams : BaseDialogParams<bool>;
