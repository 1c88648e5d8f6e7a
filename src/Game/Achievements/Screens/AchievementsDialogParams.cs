namespace Studio.Game;

/// <summary>Parameters of <see cref="AchievementsDialog"/>.</summary>
public sealed class AchievementsDialogParams : BaseDialogParams;
