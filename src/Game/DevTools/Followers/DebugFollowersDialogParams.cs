namespace Studio.Game;

/// <summary>Asks for the developers' lists of who follows whom.</summary>
public sealed class DebugFollowersDialogParams : DeveloperToolParams;
