/*
 * Goes through the tiers of each achievement in order and compares the lowest goal of a tier with
 * a floor, reporting problems at the tier's index. An achievement without tiers gets a single
 * problem, since the loop then has nothing to visit.
 */
namespace Studio.Game;

/// <summary>Checks that each tier of an achievement has a goal, and that the goals increase.</summary>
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

            // The floor is 0 for the first tier or with TierReset, otherwise the highest goal of
            // the tier before. After goals 10 and 20, a next tier starting at 20 is reported,
            // while 21 passes.
            for (int i = 0; i < tiers.Count; i++)
            {
                if (tiers[i].Goals.Count == 0)
                {
                    yield return Problem(content, template, $"Tier {i + 1} has no goal", "components", "achievement", "tiers", i);
                }
                else if (tiers[i].Goals.Min(goal => goal.Score) <= (i == 0 || template.Components.Achievement.TierReset ? 0 : tiers[i - 1].Goals.Max(goal => goal.Score)))
                {
                    yield return Problem(content, template, $"The goal of tier {i + 1} is too low: players would reach it before the tier starts", "components", "achievement", "tiers", i);
                }
            }
        }
    }
}
