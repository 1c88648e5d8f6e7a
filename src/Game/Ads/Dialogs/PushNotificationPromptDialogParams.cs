namespace Studio.Game;

/// <summary>Asks whether the game may send messages. The answer is true when it may.</summary>
public sealed class PushNotificationPromptDialogParams : BaseDialogParams<bool>;
