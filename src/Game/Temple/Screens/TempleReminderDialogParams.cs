namespace Studio.Game;

/// <summary>Asks for the invitation back into the temple.</summary>
public sealed class TempleReminderDialogParams : BaseDialogParams<bool>;
