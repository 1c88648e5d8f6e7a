namespace Studio.Game;

/// <summary>Checks that active achievement groups have a duration for each set, and enough achievements for consecutive sets.</summary>
public sealed class AchievementGroups : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts)
    {
        foreach (var template in content.Templates.Where(template => template.Components.AchievementGroup is { GroupDuration: > 0 }))
        {
            var group = template.Components.AchievementGroup;
            if (group.AchievementDuration <= 0)
            {
                yield return Problem(content, template, "achievement_duration is missing: the time for one set", "components", "achievement_group");
            }

            int members = content.Templates.Count(other => other.Components.Achievement?.AchievementGroupEtid == template.EntityTemplateId);
            int needed = Math.Max(group.NumAchievements, 1) * (group.AllowRepeats ? 1 : 2);
            if (members < needed)
            {
                yield return Problem(content, template, $"The group needs {needed} achievements and has {members}: no set repeats the one before", "components", "achievement_group");
            }
        }
    }
}
