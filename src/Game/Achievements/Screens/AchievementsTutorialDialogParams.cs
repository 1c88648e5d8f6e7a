namespace Studio.Game;

/// <summary>Parameters of <see cref="AchievementsTutorialDialog"/>.</summary>
public sealed class AchievementsTutorialDialogParams : BaseDialogParams;
