namespace Studio.Game;

/// <summary>A detail of a player's action, which the requirements of achievements are compared with.</summary>
public sealed class AchievementScoreValue
{
    public AchievementScoreValue(AchievementScoreRequirementType type, int value) => (this.type, this.value) = (type, value);

    public AchievementScoreValue(AchievementScoreRequirementType type, string value) => (this.type, this.value) = (type, value);

    public AchievementScoreRequirementType type { get; }

    /// <summary>An integer or a string.</summary>
    public object value { get; }
}
