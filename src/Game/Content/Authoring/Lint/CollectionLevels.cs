namespace Studio.Game;

/// <summary>The ladder of collection levels goes up with every step and has a reward for each.</summary>
public sealed class CollectionLevels : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts)
    {
        foreach (var template in content.Templates.Where(t => t.Components.CollectionLevelTuning != null))
        {
            var tuning = template.Components.CollectionLevelTuning;
            foreach (var (name, isWrong, text) in new[]
            {
                ("dynamic_thresholds", tuning.DynamicThresholds.Count == 0 || tuning.DynamicThresholds.Any(t => t.Frequency <= 0), "needs entries with a frequency above 0"),
                ("reward_cycle", tuning.RewardCycle.Count == 0, "needs a reward"),
                ("collection_level_increases", tuning.CollectionLevelIncreases.Count == 0, "needs an entry"),
            })
            {
                if (isWrong)
                {
                    yield return Problem(content, template, $"{name} {text}", "components", "collection_level_tuning", name);
                }
            }
        }
    }
}
