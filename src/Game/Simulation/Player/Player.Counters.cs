namespace Studio.Game;

public sealed partial class Player
{
    /// <summary>A counter's value; 0 for one that was never set.</summary>
    public int GetCounterValue(string counterName) => Counters.TryGetValue(counterName, out int value) ? value : 0;

    public void SetCounter(string counterName, int amount) => Counters[counterName] = amount;

    /// <summary>Adds to a counter and gives its new value.</summary>
    public int IncrementCounter(string counterName, int amount) => Counters[counterName] = GetCounterValue(counterName) + amount;

    /// <summary>Takes from a counter and gives its new value.</summary>
    public int DecrementCounter(string counterName, int amount) => IncrementCounter(counterName, -amount);

    public bool HasClaimedSingleTimeReward(int requirementCheckSubjectId) =>
        GetCounterValue($"st_reward_{requirementCheckSubjectId}") > 0;

    public void MarkSingleRewardClaimed(int requirementCheckSubjectId) =>
        IncrementCounter($"st_reward_{requirementCheckSubjectId}", 1);
}
