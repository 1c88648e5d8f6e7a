namespace Studio.Game;

/// <summary>Asks for the end of a season; answers whether the player has bought more time.</summary>
public sealed class SeasonalAchievementEndedDialogParams : BaseDialogParams<bool>
{
    public required SeasonalAchievement Season { get; init; }
}
