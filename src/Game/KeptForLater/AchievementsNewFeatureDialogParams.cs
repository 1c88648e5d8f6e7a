namespace Studio.Game;

/// <summary>Asks for the announcement of achievements.</summary>
public sealed class AchievementsNewFeatureDialogParams : BaseDialogParams;
