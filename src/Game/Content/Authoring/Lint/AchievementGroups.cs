/*
 * Looks at non-abstract groups with a GroupDuration above 0, and compares the number of
 * achievements that name the group by id with the number its settings demand. Duration and size
 * are tested independently, so one group can yield two problems.
 */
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
                yield return Problem(content, template, "achievement_duration is missing: it determines how long each set of achievements lasts", "components", "achievement_group");
            }

            int members = content.Templates.Count(other => other.Components.Achievement?.AchievementGroupEtid == template.EntityTemplateId);
            // With num_achievements 3, a group needs 6 members, or 3 if repeats are allowed. A
            // value of 0 counts as 1, which gives 2 or 1.
            int needed = Math.Max(group.NumAchievements, 1) * (group.AllowRepeats ? 1 : 2);
            if (members < needed)
            {
                yield return Problem(content, template, $"The group has {members} achievements but needs at least {needed}: num_achievements, or twice as many without allow_repeats", "components", "achievement_group");
            }
        }
    }
}
