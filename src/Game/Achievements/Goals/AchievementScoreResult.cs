namespace Studio.Game;

/// <summary>What one achievement got for something that the player did.</summary>
public sealed record AchievementScoreResult(
    EntityTemplate achievementEt,
    int scoreBefore,
    int scoreInc,
    List<AchievementScoreRequirement> passingScoreRequirements,
    List<AchievementScoreValue> passingScoreValues)
{
    public bool ContainsPassingValueType(AchievementScoreRequirementType type) => passingScoreValues.Exists(value => value.type == type);
}
