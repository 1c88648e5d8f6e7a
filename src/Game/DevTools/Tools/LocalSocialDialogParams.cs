namespace Studio.Game;

/// <summary>Parameters of <see cref="LocalSocialDialog"/>.</summary>
public sealed class LocalSocialDialogParams : DeveloperToolParams;
