namespace Studio.Game;

/// <summary>Parameters of <see cref="PushNotificationPromptDialog"/>. The result is true if the player agrees.</summary>
public sealed class PushNotificationPromptDialogParams : BaseDialogParams<bool>;
