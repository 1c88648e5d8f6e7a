namespace Studio.Game;

/// <summary>Checks that custom score requirements set use_value_as_score. Otherwise each action would only count as one.</summary>
public sealed class AchievementScores : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts) =>
        from item in content.Objects
        from record in item.Objects
        where record.Type == AchievementScoreRequirement.Descriptor && record.Data.ContainsKey("custom_req") && !record.Data.SafeGetBool("use_value_as_score")
        select content.Problem(item.Template.EntityTemplateId, nameof(AchievementScores), "A custom_req needs use_value_as_score", record.Path);
}
