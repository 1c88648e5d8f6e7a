namespace Studio.Game;

/// <summary>Parameters of <see cref="SoundTestDialog"/>.</summary>
public sealed class SoundTestDialogParams : DeveloperToolParams;
