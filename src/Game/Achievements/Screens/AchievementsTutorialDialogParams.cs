namespace Studio.Game;

/// <summary>Asks for the explanation of achievements.</summary>
public sealed class AchievementsTutorialDialogParams : BaseDialogParams;
