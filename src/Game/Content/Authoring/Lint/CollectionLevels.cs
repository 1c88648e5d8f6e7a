/*
 * Evaluates a table of conditions for each collection level tuning and reports each row that is
 * wrong, with the row's name as the start of the message and the last step of the path. The two
 * unlock maps are compared by AreSteps with the levels that FindSteps returns.
 */
namespace Studio.Game;

/// <summary>Checks that the thresholds of collection levels increase, and that each level has a reward.</summary>
public sealed class CollectionLevels : ContentRule
{
    private const int Highest = 10_000;

    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts)
    {
        foreach (var template in content.Templates.Where(t => t.Components.CollectionLevelTuning != null))
        {
            var tuning = template.Components.CollectionLevelTuning;
            // The whole array is built before the first row is visited, so each condition is
            // computed even if an earlier one is true. Initial thresholds are compared in
            // neighbouring pairs: 5, 10, 10 fails at (10, 10), while an empty or single-entry list
            // has no pairs and passes.
            foreach (var (name, isWrong, text) in new[]
            {
                ("dynamic_thresholds", tuning.DynamicThresholds.Count == 0 || tuning.DynamicThresholds.Any(t => t.Frequency <= 0), "needs entries with a frequency above 0"),
                ("initial_thresholds", tuning.InitialThresholds.Zip(tuning.InitialThresholds.Skip(1)).Any(pair => pair.Second <= pair.First), "must be in ascending order"),
                ("sets_unlocked_by_collection_level", !AreSteps(tuning, tuning.SetsUnlockedByCollectionLevel.Keys), "can only contain levels at which players get a reward"),
                ("sets_unlocked_by_collection_level_variant", !AreSteps(tuning, tuning.SetsUnlockedByCollectionLevelVariant.Keys), "can only contain levels at which players get a reward"),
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

    /// <summary>
    /// Except leaves the levels that aren't steps, so a map without entries passes.
    /// </summary>
    private static bool AreSteps(CollectionLevelTuningComponent tuning, ICollection<int> levels) => !levels.Except(tuning.FindSteps(Highest)).Any();
}
