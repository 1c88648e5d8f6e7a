namespace Studio.Game;

/// <summary>An achievement with its tiers.</summary>
public sealed partial class AchievementComponent
{
    /// <summary>True for daily goals. This and the next two properties aren't part of the content; the manager sets them.</summary>
    public bool IsDailyGoal { get; internal set; }

    public bool IsDailyTask { get; internal set; }

    public bool IsSeasonalAchievement { get; internal set; }

    /// <summary>True if the required scores depend on how much the player plays.</summary>
    public bool FollowsEngagement => IsDailyGoal || IsDailyTask;
}
