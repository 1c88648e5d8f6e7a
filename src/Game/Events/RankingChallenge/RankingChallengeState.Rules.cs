namespace Studio.Game;

public sealed partial class RankingChallengeState
{
    private const int Days = 7;
    private const int Bots = 50;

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
}
