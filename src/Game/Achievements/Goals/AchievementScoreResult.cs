namespace Studio.Game;

/// <summary>The progress that one achievement has made through an action of the player.</summary>
public sealed record AchievementScoreResult(
    EntityTemplate achievementEt,
    int scoreBefore,
    int scoreInc,
    List<AchievementScoreRequirement> passingScoreRequirements,
    List<AchievementScoreValue> passingScoreValues)
{
    public bool ContainsPassingValueType(AchievementScoreRequirementType type) => passingScoreValues.Exists(value => value.type == type);
}
