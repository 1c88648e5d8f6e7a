namespace Studio.Game;

/// <summary>The collection levels that have a reward.</summary>
public sealed partial class CollectionLevelTuningComponent
{
    /// <summary>
    /// Returns the levels with a reward, up to the first one that reaches the limit: first the listed levels, then one at each regular interval.
    /// </summary>
    public IEnumerable<int> FindSteps(int limit)
    {
        int step = 0;
        foreach (int initial in InitialThresholds)
        {
            yield return step = initial;
        }

        for (int i = 0; step < limit && i < DynamicThresholds.Count && DynamicThresholds[i].Frequency > 0;)
        {
            step += DynamicThresholds[i].Frequency;
            if (DynamicThresholds[i].Cap > 0 && step >= DynamicThresholds[i].Cap && i + 1 < DynamicThresholds.Count)
            {
                i++;
            }

            yield return step;
        }
    }
}
