using Google.Protobuf.Collections;

namespace Studio.Game;

public sealed partial class DailyLeaderboardComponent
{
    public RepeatedField<BaseEventReward> GetRewards(bool isWeekly) => isWeekly ? WeeklyRewards : DailyRewards;

    /// <summary>Returns the prize for a place, from 1, or null if there is none.</summary>
    public BaseEventReward? FindReward(bool isWeekly, int rank) =>
        GetRewards(isWeekly).FirstOrDefault(reward => reward.Covers(rank)) is { Grants.Count: > 0 } reward ? reward : null;

    /// <summary>Returns what a leaderboard counts, given the number of leaderboards before it.</summary>
    public DailyLeaderboardType GetType(bool isWeekly, int cycleIndex)
    {
        var cycle = isWeekly ? WeeklyCycle : DailyCycle;
        return cycle[cycleIndex % cycle.Count];
    }
}
