namespace Studio.Game;

/// <summary>One circumstance of what the player did.</summary>
public sealed class AchievementScoreValue
{
    public AchievementScoreValue(AchievementScoreRequirementType type, int value) => (this.type, this.value) = (type, value);

    public AchievementScoreValue(AchievementScoreRequirementType type, string value) => (this.type, this.value) = (type, value);

    public AchievementScoreRequirementType type { get; }

    /// <summary>A whole number or a text.</summary>
    public object value { get; }
}
