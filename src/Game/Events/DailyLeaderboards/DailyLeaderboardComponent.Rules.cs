using Google.Protobuf.Collections;

namespace Studio.Game;

public sealed partial class DailyLeaderboardComponent
{
    public RepeatedField<BaseEventReward> GetRewards(bool isWeekly) => isWeekly ? WeeklyRewards : DailyRewards;

    /// <summary>What a place wins, counted from 1; null for nothing.</summary>
    public BaseEventReward? FindReward(bool isWeekly, int rank) =>
        GetRewards(isWeekly).FirstOrDefault(reward => reward.Covers(rank)) is { Grants.Count: > 0 } reward ? reward : null;

    /// <summary>What the board counts that comes after so many others.</summary>
    public DailyLeaderboardType GetType(bool isWeekly, int cycleIndex)
    {
        var cycle = isWeekly ? WeeklyCycle : DailyCycle;
        return cycle[cycleIndex % cycle.Count];
    }
}
