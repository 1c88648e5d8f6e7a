namespace Studio.Game;

/// <summary>Every tier of an achievement has a goal to reach.</summary>
public sealed class AchievementGoals : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts)
    {
        foreach (var template in content.Templates.Where(t => t.Components.Achievement != null))
        {
            var tiers = template.Components.Achievement.Tiers;
            if (tiers.Count == 0)
            {
                yield return Problem(content, template, "The achievement has no tiers", "components", "achievement");
            }

            for (int i = 0; i < tiers.Count; i++)
            {
                if (tiers[i].Goals.Count == 0)
                {
                    yield return Problem(content, template, $"Tier {i + 1} has no goal", "components", "achievement", "tiers", i);
                }
            }
        }
    }
}
