namespace Studio.Game;

public sealed partial class RankingChallengeState
{
    private const int Days = 7;
    private const int Bots = 50;

    /// <summary>True if the week is settled, and also every day with points.</summary>
    public bool IsSettled => Resolved && DailyStates.All(day => day.Resolved || day.BestScore == 0);

    /// <summary>Creates a week with seven empty days. The bots are drawn from the event's id, so that they are always the same.</summary>
    /// <param name="weeklyEventId">The event for the week.</param>
    /// <param name="bots">All available bots.</param>
    public static RankingChallengeState Create(long weeklyEventId, IEnumerable<long> bots)
    {
        var state = new RankingChallengeState();
        state.DailyStates.AddRange(Enumerable.Range(0, Days).Select(_ => new Types.DailyState()));
        var random = new SplitMix64((ulong)weeklyEventId);
        List<long> free = [.. bots];
        while (free.Count > 0 && state.BotIds.Count < Bots)
        {
            int index = (int)(random.Generate64() % (ulong)free.Count);
            state.BotIds.Add(free[index]);
            free.RemoveAt(index);
        }

        return state;
    }

    /// <summary>Marks a day as settled, or the week for -1. Returns false if it already was.</summary>
    internal bool Settle(int dayIndex)
    {
        if (dayIndex < 0)
        {
            return !Resolved && (Resolved = true);
        }

        return DailyStates.ElementAtOrDefault(dayIndex) is { Resolved: false } day && (day.Resolved = true);
    }
}
