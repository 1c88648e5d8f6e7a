namespace Studio.Game;

/// <summary>Asks for the address of another social service.</summary>
public sealed class LocalSocialDialogParams : DeveloperToolParams;
