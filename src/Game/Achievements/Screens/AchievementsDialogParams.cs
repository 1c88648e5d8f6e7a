namespace Studio.Game;

/// <summary>Asks for the list of achievements.</summary>
public sealed class AchievementsDialogParams : BaseDialogParams;
