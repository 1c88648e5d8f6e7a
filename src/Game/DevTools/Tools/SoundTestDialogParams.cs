namespace Studio.Game;

/// <summary>Asks for the developers' list of sounds.</summary>
public sealed class SoundTestDialogParams : DeveloperToolParams;
