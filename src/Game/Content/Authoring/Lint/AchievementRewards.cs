namespace Studio.Game;

/// <summary>
/// Checks that achievements and their groups only grant resources. Neither their cards nor the message shown after midnight can present other
/// rewards.
/// </summary>
public sealed class AchievementRewards : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts) =>
        from item in content.Objects
        from record in item.Objects
        where record.Type == Grant.Descriptor && record.Data.SafeGetString("grant_type") != nameof(GrantType.ResourceGrant)
            && record.Path.ElementAtOrDefault(1) is "achievement" or "achievement_group"
        select content.Problem(item.Template.EntityTemplateId, nameof(AchievementRewards), "The reward must be a resource", record.Path);
}
