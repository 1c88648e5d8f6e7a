namespace Studio.Game;

/// <summary>What the player can reach, step by step.</summary>
public sealed partial class AchievementComponent
{
    /// <summary>One of the goals of a day. The manager sets it, as it does the next one: content doesn't say it.</summary>
    public bool IsDailyGoal { get; internal set; }

    public bool IsDailyTask { get; internal set; }

    public bool IsSeasonalAchievement { get; internal set; }

    /// <summary>Its goals follow how much the player plays.</summary>
    public bool FollowsEngagement => IsDailyGoal || IsDailyTask;
}
