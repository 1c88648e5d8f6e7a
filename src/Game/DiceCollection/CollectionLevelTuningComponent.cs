namespace Studio.Game;

/// <summary>Which collection levels bring something, and what.</summary>
public sealed partial class CollectionLevelTuningComponent
{
    /// <summary>The levels that bring something, up to the first one that reaches the limit: some that are listed, then one after each stretch.</summary>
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
