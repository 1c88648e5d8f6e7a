namespace Studio.Game;

/// <summary>Asks for what there is to tell of a season.</summary>
public sealed class SeasonalAchievementDialogParams : BaseDialogParams
{
    public required SeasonalAchievement Season { get; init; }
}
