namespace Studio.Game;

public sealed partial class RankingChallengeState
{
    private const int Days = 7;
    private const int Bots = 50;

    /// <summary>The week is over, and each day with points has been paid.</summary>
    public bool IsSettled => Resolved && DailyStates.All(day => day.Resolved || day.BestScore == 0);

    /// <summary>Makes a week with seven empty days, and bots that are the same ones whenever it is made.</summary>
    /// <param name="weeklyEventId">The week's event, which draws the bots.</param>
    /// <param name="bots">All that there are.</param>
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

    /// <summary>Notes that a day is settled, or the week for -1; false when it was before.</summary>
    internal bool Settle(int dayIndex)
    {
        if (dayIndex < 0)
        {
            return !Resolved && (Resolved = true);
        }

        return DailyStates.ElementAtOrDefault(dayIndex) is { Resolved: false } day && (day.Resolved = true);
    }
}
