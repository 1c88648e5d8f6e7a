/*
 * Carries the season whose texts, progress and rewards the dialog shows; callers must set it.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="SeasonalAchievementDialog"/>.</summary>
public sealed class SeasonalAchievementDialogParams : BaseDialogParams
{
    public required SeasonalAchievement Season { get; init; }
}
