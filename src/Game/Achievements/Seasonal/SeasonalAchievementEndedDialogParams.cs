namespace Studio.Game;

/// <summary>Parameters of <see cref="SeasonalAchievementEndedDialog"/>. The result is true if the player has bought more time.</summary>
public sealed class SeasonalAchievementEndedDialogParams : BaseDialogParams<bool>
{
    public required SeasonalAchievement Season { get; init; }
}
