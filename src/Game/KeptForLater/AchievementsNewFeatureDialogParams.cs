namespace Studio.Game;

/// <summary>Parameters of <see cref="AchievementsNewFeatureDialog"/>.</summary>
public sealed class AchievementsNewFeatureDialogParams : BaseDialogParams;
