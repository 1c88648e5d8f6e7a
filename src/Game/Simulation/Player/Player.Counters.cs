namespace Studio.Game;

public sealed partial class Player
{
    /// <summary>Returns the value of a counter, or 0 if it was never set.</summary>
    public int GetCounterValue(string counterName) => Counters.TryGetValue(counterName, out int value) ? value : 0;

    public void SetCounter(string counterName, int amount) => Counters[counterName] = amount;

    /// <summary>Increases a counter and returns its new value.</summary>
    public int IncrementCounter(string counterName, int amount) => Counters[counterName] = GetCounterValue(counterName) + amount;

    /// <summary>Decreases a counter and returns its new value.</summary>
    public int DecrementCounter(string counterName, int amount) => IncrementCounter(counterName, -amount);

    public bool HasClaimedSingleTimeReward(int requirementCheckSubjectId) =>
        GetCounterValue($"st_reward_{requirementCheckSubjectId}") > 0;

    public void MarkSingleRewardClaimed(int requirementCheckSubjectId) =>
        IncrementCounter($"st_reward_{requirementCheckSubjectId}", 1);
}
